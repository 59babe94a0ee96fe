/*
 * Marks seen_start on a bank the player has, until PiggyBankActivate clears it again.
 */
namespace GameServer;

sealed class PiggyBankSeenStart : Command
{
    protected override void Run() => (Me[PiggyBank.RowSet].Find(Int("piggyBankTypeId")) ?? throw new Refusal(ReplyCode.Refused, "the player has no such bank"))["seen_start"] = 1;
}
