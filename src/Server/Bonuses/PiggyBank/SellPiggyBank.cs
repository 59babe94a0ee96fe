namespace GameServer;

/// <summary>What was in a bank when it was paid for stays its buyer's, however late they come to break it.</summary>
sealed class SellPiggyBank : ClaimEffect
{
    const int Year = 365 * 86400;

    public override void Apply(ExchangeTree tree, ExchangeNode node, int times)
    {
        if (tree.Set.Id != PiggyBank.Banks)
            return;
        Row bank = node.Player;
        bank.Add("prize", PiggyBank.Prize(Rules.Wrap(bank)) * times);
        (bank["phase"], bank["phase_time"], bank["end_time"]) = ((int)PiggyBankPhase.Paid, Now, Now + Year);
    }
}
