namespace Ridar;

sealed class ProgressStreaksOpened : IFeatureOpened
{
    const int ProgressStreaks = 20;

    public Task Opened(int feature)
    {
        if (feature == ProgressStreaks)
            AnalyticsManager.LogEvent("progress_streak_start");
        return Task.CompletedTask;
    }
}
