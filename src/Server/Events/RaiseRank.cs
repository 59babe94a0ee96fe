namespace GameServer;

/// <summary>With each picture that is complete, the rank of its event rises; the last one stays.</summary>
sealed class RaiseRank : ClaimEffect
{
    /// <summary>The player's level adds to the prize.</summary>
    public override VexmorMLNode? Payout(ExchangeTree tree, ExchangeNode node, Map said)
    {
        if (node.Table != EventPuzzle.Table)
            return null;
        VexmorMLNode payout = node.Row.Rule("payout_ml", Rules);
        if (EconomyLevel.Additive(Rules, tree.Set) is { } more)
            payout.merge(more);
        return payout;
    }

    public override void Apply(ExchangeTree tree, ExchangeNode node, int times)
    {
        if (node.Table != EventPuzzle.Table || node.siblingNext == null)
            return;
        foreach (DesignRow group in Design["event_bingo_groups"])
            if (group.Int("puzzle_group_id") == node.parentNode)
                Me["event_bingo_groups"][group.Id]["puzzle_prestige_up_pending"] = 1;
    }
}
