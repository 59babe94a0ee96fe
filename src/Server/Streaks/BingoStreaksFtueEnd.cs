/*
 * Marks the player's first streak as completed once its time is over, after which
 * BingoStreaksFtueStart refuses to begin it again.
 */
namespace GameServer;

sealed class BingoStreaksFtueEnd : Command
{
    protected override void Run()
    {
        // A missing row and an end time of 0 count as never begun; an end time equal to Now is
        // already over.
        if (Me[StreakBonuses.RowSet].Find(BingoStreaksFtueStart.First)?.Int("end_time") is not { } end || end == 0 || end > Now)
            Refuse("the first streak is not over");
        Me.Personal[BingoStreaksFtueStart.Completed] = 1;
    }
}
