namespace Ridar;

/// <summary>
/// Another picture behind the first screen, for some days. This device remembers it, since the screen is there before the server can
/// say anything.
/// </summary>
/// <param name="welcomeScreenAddress">The picture's name on the content server.</param>
/// <param name="overrideEndTime">In seconds since 1970.</param>
public sealed record WelcomeScreenOverrideData(string welcomeScreenAddress, int overrideEndTime)
{
    const int Week = 604800;

    string Url => $"{Config.ContentServer}/zembbingo/HolidayThemeBGs/{welcomeScreenAddress}";

    /// <summary>Remembers it, and brings the picture here for the next start.</summary>
    public void Keep()
    {
        Preferences.Set(Constants.PlayerPrefKeys.HolidayWelcomeOverride,
            Json.Write(new Map { ["welcome_screen"] = welcomeScreenAddress, ["override_end_time"] = overrideEndTime }));
        Fetch();
    }

    public static void Forget() => Preferences.Remove(Constants.PlayerPrefKeys.HolidayWelcomeOverride);

    /// <summary>Shows the remembered picture in an image that has one for all other days.</summary>
    public static void Show(Image background)
    {
        if (Json.ParseMap(Preferences.Get(Constants.PlayerPrefKeys.HolidayWelcomeOverride, "")) is not { } kept)
            return;
        WelcomeScreenOverrideData holiday = new(kept.GetValueForKey("welcome_screen", ""), kept.GetValueForKey("override_end_time", 0));
        if (holiday.overrideEndTime < ServerTime.Now)
        {
            Forget();
            RemoteImageLoader.clearCachedImage(holiday.Url);
        }
        else if (!RemoteImageLoader.hasCachedImageOnDisk(holiday.Url, Week) || !RemoteImageLoader.LoadFromDisk(background, holiday.Url, 0))
            holiday.Fetch();
    }

    void Fetch()
    {
        if (!RemoteImageLoader.hasCachedImageOnDisk(Url, Week))
            RemoteImageLoader.Preload(Url, diskCache: true);
    }
}
