namespace GameServer;

/// <summary>What was in a bank when it was ordered stays its buyer's, however late they come to break it.</summary>
sealed class SellPiggyBank : ClaimEffect
{
    const int Year = 365 * Seconds.Day;

    public override VexmorMLNode? Payout(ExchangeTree tree, ExchangeNode node, Map said) => tree.Set.Id != PiggyBank.Banks ? null : Rule(new List<object?>
    {
        new Map
        {
            ["type"] = "cell", ["rowSet"] = PiggyBank.RowSet, ["rowKey"] = node.Row.Id, ["column"] = "prize", ["operator"] = "+=",
            ["target"] = PiggyBank.Prize(Rules.Wrap(node.Player)), ["display"] = 0,
        },
    });

    public override void Apply(ExchangeTree tree, ExchangeNode node, int times)
    {
        if (tree.Set.Id == PiggyBank.Banks) // it goes before one that has begun meanwhile, which ends sooner
            (node.Player["phase"], node.Player["phase_time"], node.Player["end_time"]) = ((int)PiggyBankPhase.Paid, Now, Now + Year);
    }
}
