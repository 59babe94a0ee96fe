namespace Ridar;

/// <summary>Which services measure the player, by what the one for attribution knows this install, and an event to try them.</summary>
public sealed class VuzavoviZEMBConsoleAnalytics : VuzavoviDebug
{
    const string TestEventKey = "test_event";

    [Field] Text _analyticsProviderString, _advertisingId;

    public override void initialize(Map? data)
    {
        _analyticsProviderString.Value = Helpers.settingString("analytics_providers") ?? "";
        onOpen();
    }

    /// <summary>The player may have agreed to be known since, or no longer do.</summary>
    public override void onOpen() => _advertisingId.Value = AttributionWrapper.InstallId;

    public void sendTestEvent() => AnalyticsManager.LogEvent(TestEventKey);

    public void openRecords() => ModalMeasurement.Make();
}
