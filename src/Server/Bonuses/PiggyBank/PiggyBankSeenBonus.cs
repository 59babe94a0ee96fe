namespace GameServer;

sealed class PiggyBankSeenBonus : Command
{
    protected override void Run() => Me[PiggyBank.RowSet][Int("piggyBankTypeId")]["seen_bonus"] = 1;
}
