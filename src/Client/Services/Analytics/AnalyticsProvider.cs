namespace Ridar;

/// <summary>Passes on to one service what the settings want it to know.</summary>
public abstract class AnalyticsProvider
{
    public virtual void logEvent(string eventName, Map? metaData) { }
    public virtual void logTransactionEvent(string eventName, Map? purchaseData, VexmorML? payout) { }
    public virtual void logAttribute(string attributeName, object value) { }
    public virtual void setAnalyticsOptOut(bool optedOut) { }

    /// <summary>A list of names from the settings. One that can't be read matches nothing.</summary>
    internal static HashSet<string> Names(string setting) => [.. (Helpers.settingJson(setting) as List<object?> ?? []).OfType<string>()];
}
