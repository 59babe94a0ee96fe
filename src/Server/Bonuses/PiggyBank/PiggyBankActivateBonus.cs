namespace GameServer;

/// <summary>Whoever leaves a full bank alone for a while gets more out of it.</summary>
sealed class PiggyBankActivateBonus : Command
{
    protected override void Run()
    {
        IRuleRow bank = Rules.Player.Row(PiggyBank.RowSet, Text("piggyBankTypeId"));
        if (PiggyBank.Phase(bank) != PiggyBankPhase.Full || bank.Int("end_time") < Now || Now <= bank.Int("phase_time") + bank.Int("bonus_wait_time"))
            Refuse("the bank has not been full for so long");
        bank.Set("phase", (int)PiggyBankPhase.Bonus);
        bank.Set("phase_time", Now);
    }
}
