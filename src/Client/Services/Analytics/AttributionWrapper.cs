namespace Ridar;

/// <summary>Where the player came from, as far as links tell, and by which name a service for that knows this install.</summary>
public static class AttributionWrapper
{
    const string InstallKey = "attribution_install";

    static bool _adidLogged;

    static AttributionWrapper() => Statics.OnReset(static () => _adidLogged = false);

    /// <summary>Not every shop allows such a service.</summary>
    static bool _canInit => Config.DistributionPlatform != PublishingEngine.DistributionPlatform.AmazonApps && Config.HardwarePlatform != PublishingEngine.HardwarePlatform.WebGL;

    public static void Init(Action callback) => RunParameters.Initialize(callback);

    /// <summary>None before the player has agreed to be known.</summary>
    public static string InstallId => _canInit && AnalyticsManager.IsAllowed ? Helpers.OwnId(InstallKey) : "";

    /// <summary>An event for that service alone, whatever the settings say of it.</summary>
    public static void Track(string token)
    {
        if (_canInit && token.Length > 0 && AnalyticsManager.IsAllowed)
            MeasuringServices.Attribution.Event(token);
    }

    /// <summary>Tells the server once.</summary>
    internal static void logAdjustId()
    {
        if (_adidLogged || InstallId is not { Length: > 0 } install)
            return;
        _adidLogged = true;
        _ = new ServerBase.InstallAttributionMap(install);
    }
}
