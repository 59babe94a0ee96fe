/*
 * Asks the server to start and end streaks at their scheduled times, and logs a start if the
 * request succeeded and the player has claimed the TindrelGame unlock.
 */
namespace Ridar;

sealed class BingoStreakTimes() : LiveFeature(StreakBonuses.RowSet, static id => new Server.BingoStreaksStart(id), static id => new Server.BingoStreaksEnd(id))
{
    public override void Began(Scheduler.ScheduledItem item, ServerRequest reply)
    {
        if (reply.wasSuccessful && Helpers.IsFeatureUnlockClaimed(Constants.ExchangeNodeIds.FeatureUnlocks.TindrelGame))
            TellStart(item.endTime);
    }

    internal static void TellStart(int endTime) => AnalyticsManager.LogEvent("tindrel_game_start", new() { ["end_time"] = endTime });
}
