/*
 * Forwards the events that the settings list to the statistics service, and drops all others.
 */
namespace Ridar;

/// <summary>For the service that counts what players do.</summary>
sealed class FirebaseAnalyticsProvider : AnalyticsProvider
{
    readonly HashSet<string> _firebaseEventTokens = Names("firebase_events");

    /// <summary>
    /// Needs a signed-in player, which AnalyticsManager has checked before it creates providers.
    /// Its Follow then sets IsEnabled again by the player's own choice.
    /// </summary>
    public FirebaseAnalyticsProvider()
    {
        CrashReporter.SetCustomKey("user", Game.Me!.id);
        MeasuringServices.Statistics.IsEnabled = true;
    }

    public override void logEvent(string eventName, Map? metaData)
    {
        if (_firebaseEventTokens.Contains(eventName))
            MeasuringServices.Statistics.Event(eventName, metaData is { Count: > 0 } ? metaData : null);
    }

    public override void setAnalyticsOptOut(bool optedOut) => MeasuringServices.Statistics.IsEnabled = !optedOut;
}
