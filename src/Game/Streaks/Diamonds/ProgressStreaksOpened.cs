/*
 * Logs the start of the streak when its feature unlock is opened, without an end time, and ignores
 * other features.
 */
namespace Ridar;

sealed class ProgressStreaksOpened : IFeatureOpened
{
    public Task Opened(int feature)
    {
        if (feature == Constants.ExchangeNodeIds.FeatureUnlocks.ProgressStreaks)
            AnalyticsManager.LogEvent("progress_streak_start");
        return Task.CompletedTask;
    }
}
