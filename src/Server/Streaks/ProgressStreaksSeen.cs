/*
 * Notes that the running streak was shown, and with it the progress that the player has seen.
 */
namespace GameServer;

sealed class ProgressStreaksSeen() : StreakSeen(DiamondDaubs.RowSet, "launch_seen")
{
    protected override void See(IRuleRow streak)
    {
        base.See(streak);
        streak.Set("progress_confirmed", streak.Int("progress_streak"));
    }
}
