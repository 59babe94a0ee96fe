namespace GameServer;

sealed class PiggyBankSeenStart : Command
{
    protected override void Run() => Me[PiggyBank.RowSet][Int("piggyBankTypeId")]["seen_start"] = 1;
}
