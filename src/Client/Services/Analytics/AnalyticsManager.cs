namespace Ridar;

/// <summary>
/// The one door through which features tell what players do. The settings say which services hear of it, and of what each.
/// <code>AnalyticsManager.LogEvent("earned_hat", new() { ["hat"] = 3 });</code>
/// </summary>
public static class AnalyticsManager
{
    const string AnalyticsLogCategory = "analytics", OptedOut = "analytics_opted_out";

    /// <summary>Seconds that the service for attribution takes to know the install.</summary>
    const float InstallDelay = 5;

    static readonly List<AnalyticsProvider> _providers = [];
    static bool _Initialized;

    /// <summary>Who has just switched it off, while the server doesn't know yet.</summary>
    static User? _declining;

    static AnalyticsManager() => Statics.OnReset(static () =>
    {
        _providers.Clear();
        (_Initialized, _declining, Client) = (false, null, null);
    });

    public static AnalyticsClient? Client { get; private set; }

    /// <summary>Only who has agreed to the terms is measured, and can do without. It is nobody before the server has told what they want.</summary>
    public static bool IsAllowed => Game.Me is { } me && me != _declining && me.personal.getInt("tos_accepted") > 0 && Helpers.AcceptedTerms && me.personal.getInt(OptedOut) != 1;

    public static void LogEvent(string eventName, Map? metaData = null)
    {
        if (!IsReady())
            return;
        foreach (AnalyticsProvider provider in _providers)
            provider.logEvent(eventName, metaData);
        Helpers.Log($"[Analytics]: Log Event {eventName} - {MeasurementFile.Shown(metaData)}", AnalyticsLogCategory);
    }

    /// <summary>A purchase, and what it paid.</summary>
    public static void LogTransactionEvent(string eventName, Map purchaseData, VexmorML? payout)
    {
        if (!IsReady())
            return;
        foreach (AnalyticsProvider provider in _providers)
            provider.logTransactionEvent(eventName, purchaseData, payout);
        Helpers.Log($"[Analytics]: Transaction Event {eventName} - {MeasurementFile.Shown(purchaseData)}", AnalyticsLogCategory);
    }

    /// <summary>What the player is like now.</summary>
    public static void LogAttribute(string attributeName, object value)
    {
        if (!IsReady())
            return;
        foreach (AnalyticsProvider provider in _providers)
            provider.logAttribute(attributeName, value);
        if (!MeasurementFile.IsPrivate(attributeName))
            Helpers.Log($"[Analytics]: Log Attribute {attributeName} - {Values.Text(value)}", AnalyticsLogCategory);
    }

    /// <summary>From now on; whatever waits to be written or sent is thrown away.</summary>
    public static void setAnalyticsOptOut(bool optedOut)
    {
        _declining = optedOut ? Game.Me : null;
        foreach (AnalyticsProvider provider in _providers)
            provider.setAnalyticsOptOut(optedOut);
        if (!optedOut)
            return;
        BigData.Forget();
        StatsLog.Forget();
        MeasurementFile.Forget();
    }

    static bool IsReady()
    {
        if (!IsAllowed)
            return false;
        if (!_Initialized)
            Init();
        return true;
    }

    static void Init()
    {
        _Initialized = true;
        SetupClient();
        SetupProviders();
        Follow();
        ServerBase.OnAfterGetMe += Follow; // it may be somebody else from now on
        Game.DelayedCallback(AttributionWrapper.logAdjustId, InstallDelay);
    }

    static void Follow()
    {
        if (Game.Me != _declining)
            setAnalyticsOptOut(Game.Me?.personal.getInt(OptedOut) == 1);
    }

    static void SetupClient()
    {
        string name = Helpers.settingString("analytics_client_class", nameof(AnalyticsClient))!;
        Client = name == nameof(AnalyticsClient) ? new() : Features.Of<AnalyticsClient>().FirstOrDefault(client => client.GetType().Name == name);
    }

    static void SetupProviders()
    {
        if (Config.HardwarePlatform == PublishingEngine.HardwarePlatform.WebGL)
            return;
        HashSet<string> wanted = AnalyticsProvider.Names("analytics_providers");
        if (wanted.Contains("Adjust") && MeasuringServices.Attribution.IsEnabled)
            _providers.Add(new AdjustAnalyticsProvider());
        if (wanted.Contains("Braze"))
            _providers.Add(new BrazeAnalyticsProvider());
        if (wanted.Contains("Firebase"))
            _providers.Add(new FirebaseAnalyticsProvider());
    }
}
