/*
 * Marks seen_bonus on a bank the player has; PiggyBankActivate sets it back to 0.
 */
namespace GameServer;

sealed class PiggyBankSeenBonus : Command
{
    protected override void Run() => (Me[PiggyBank.RowSet].Find(Int("piggyBankTypeId")) ?? throw new Refusal(ReplyCode.Refused, "the player has no such bank"))["seen_bonus"] = 1;
}
