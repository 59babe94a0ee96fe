namespace Ridar;

/// <summary>By which name the service that knows where players came from knows this install.</summary>
public static class AttributionInstall
{
    const string InstallKey = "attribution_install";

    static bool _adidLogged;

    static AttributionInstall() => Statics.OnReset(static () => _adidLogged = false);

    /// <summary>Not every shop allows such a service.</summary>
    static bool _canInit => Config.DistributionPlatform != PublishingEngine.DistributionPlatform.AmazonApps && Config.HardwarePlatform != PublishingEngine.HardwarePlatform.WebGL;

    /// <summary>None before the player has agreed to be known.</summary>
    public static string Id
    {
        get
        {
            if (!_canInit || !AnalyticsManager.IsAllowed)
                return "";
            if (Preferences.Get(InstallKey, "") is { Length: > 0 } known)
                return known;
            string made = Guid.NewGuid().ToString("N");
            Preferences.Set(InstallKey, made);
            return made;
        }
    }

    /// <summary>An event for that service alone, whatever the settings say of it.</summary>
    public static void Track(string token)
    {
        if (_canInit && token.Length > 0 && AnalyticsManager.IsAllowed)
            MeasuringServices.Attribution.Event(token);
    }

    /// <summary>Tells the server once.</summary>
    internal static void logAdjustId()
    {
        if (_adidLogged || Id is not { Length: > 0 } install)
            return;
        _adidLogged = true;
        _ = new ServerBase.InstallAttributionMap(install);
    }
}
