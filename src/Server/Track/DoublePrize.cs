namespace GameServer;

/// <summary>Who comes to the end of the level road in time gets its prize twice.</summary>
sealed class DoublePrize : ClaimEffect
{
    const int Road = 47;

    /// <summary>The player was there in time.</summary>
    public const string Reached = "doubled";

    public override VexmorMLNode? Payout(ExchangeTree tree, ExchangeNode node, Map said)
    {
        if (tree.Set.Id != Road || node.Row.Value("doubler_req") == null ||
            node.Player.Int(Reached) == 0 && !node.Row.Rule("doubler_req", Rules).canAfford())
            return null;
        VexmorMLNode payout = node.Row.Rule("payout_ml", Rules);
        payout.multiplyBy(2);
        return payout;
    }
}
