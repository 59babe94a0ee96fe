namespace Ridar;

/// <summary>Where the player came from. The launch parameters are sent to the server when there are any.</summary>
public static class AttributionWrapper
{
    const string InstallKey = "attribution_install";

    /// <summary>What a service would have to send before it has reported this install again.</summary>
    const float Delay = 5;

    static bool _adidLogged;

    /// <summary>Not every shop allows such a service.</summary>
    static bool _canInit => Config.DistributionPlatform != PublishingEngine.DistributionPlatform.AmazonApps && Config.HardwarePlatform != PublishingEngine.HardwarePlatform.WebGL;

    static AttributionWrapper() => Statics.OnReset(static () => _adidLogged = false);

    /// <summary>By which the service knows this install; none before the player has agreed to that.</summary>
    public static string InstallId
    {
        get
        {
            if (!AnalyticsManager.IsAllowed || !MeasuringServices.Attribution.IsEnabled)
                return "";
            if (Preferences.Get(InstallKey, "") is { Length: > 0 } known)
                return known;
            string made = Guid.NewGuid().ToString("N");
            Preferences.Set(InstallKey, made);
            return made;
        }
    }

    public static void Init(Action callback)
    {
        if (RunParameters.All.Count > 0)
            _ = new ServerBase.LogRunParameters(Json.Write(RunParameters.All));
        callback();
        if (_canInit)
            Game.DelayedCallback(logAdjustId, Delay);
    }

    /// <summary>An event for that service alone, whatever the settings say of it.</summary>
    public static void Track(string token, Map? data = null)
    {
        if (_canInit && token.Length > 0 && AnalyticsManager.IsAllowed)
            MeasuringServices.Attribution.Event(token, data);
    }

    /// <summary>Tells the server once which install the player plays on.</summary>
    static void logAdjustId()
    {
        if (_adidLogged || InstallId is not { Length: > 0 } install)
            return;
        _adidLogged = true;
        _ = new ServerBase.InstallAttributionMap(install);
    }
}
