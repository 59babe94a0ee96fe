/*
 * Ties the diamond daubs rows to the server requests that start and end a streak, and marks the
 * time in between as starting.
 */
namespace Ridar;

sealed class ProgressStreakTimes() : LiveFeature(DiamondDaubs.RowSet, static id => new Server.ProgressStreaksStart(id), static id => new Server.ProgressStreaksEnd(id))
{
    public override void Begins() => ProgressStreaks.ProgressStreaksStarting = true;

    public override void Began(Scheduler.ScheduledItem item, ServerRequest reply)
    {
        // Runs for a failed reply too, so the starting flag doesn't stay up.
        ProgressStreaks.HandleProgressStreaksStarted();
        // Without a claimed unlock nothing is logged here; ProgressStreaksOpened logs when the
        // feature opens.
        if (reply.wasSuccessful && Helpers.IsFeatureUnlockClaimed(Constants.ExchangeNodeIds.FeatureUnlocks.ProgressStreaks))
            TellStart(item.endTime);
    }

    internal static void TellStart(int endTime) => AnalyticsManager.LogEvent("progress_streak_start", new() { ["end_time"] = endTime });
}
