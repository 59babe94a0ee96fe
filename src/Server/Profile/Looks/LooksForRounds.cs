/*
 * Sends newly earned looks after a round, whatever its report says.
 */
namespace GameServer;

sealed class LooksForRounds : RoundEffect
{
    public override void After(RoundReport report) => EarnedLooks.Send(Call);
}
