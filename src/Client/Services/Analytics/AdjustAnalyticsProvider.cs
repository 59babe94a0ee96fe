namespace Ridar;

/// <summary>For the service that knows where players came from: the events to which the settings give a token.</summary>
sealed class AdjustAnalyticsProvider : AnalyticsProvider
{
    readonly Map _adjustEventTokens = Helpers.settingJson("adjust_tokens") as Map ?? [];

    public override void logEvent(string eventName, Map? metaData)
    {
        if (Config.DistributionPlatform == PublishingEngine.DistributionPlatform.AmazonApps)
            eventName = $"amazon_{eventName}";
        if (_adjustEventTokens.TryGetValue(eventName, out object? token))
            MeasuringServices.Attribution.Event(Values.Text(token), metaData);
    }

    public override void setAnalyticsOptOut(bool optedOut) => MeasuringServices.Attribution.IsEnabled = !optedOut;
}
