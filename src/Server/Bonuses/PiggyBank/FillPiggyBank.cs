namespace GameServer;

/// <summary>Each card and each bingo of a round puts something into the bank, until it is full.</summary>
sealed class FillPiggyBank : RoundEffect
{
    public override void Apply(RoundReport report)
    {
        if (PiggyBank.Last(Rules) is not { } bank || PiggyBank.Phase(bank) != PiggyBankPhase.Filling || bank.Int("end_time") < Now)
            return;
        int before = bank.Int("amount"), most = bank.Int("amount_max");
        int after = Math.Min(before + report.Round.Cards * bank.Int("deposit_per_card") + report.Bingos.Sum() * bank.Int("deposit_per_bingo"), most);
        bank.Set("amount", after);
        Reply["piggy_bank_deposit"] = after - before;
        if (after < most)
            return;
        bank.Set("phase", (int)PiggyBankPhase.Full);
        bank.Set("phase_time", Now);
    }
}
