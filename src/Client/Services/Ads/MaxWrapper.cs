namespace Ridar;

/// <summary>
/// The service that chooses among advertisers. There is none on a desktop, so it is ready at once. A real one would pass on
/// what the player allows with everything that it asks for.
/// </summary>
public sealed class MaxWrapper
{
    static MaxWrapper() => Statics.OnReset(static () => Instance = new());

    public static MaxWrapper Instance { get; private set; } = new();
    public static bool IsEnabledBySetting => Helpers.settingBool("maxSDK_enabled");

    /// <summary>Advertisers may choose by what they know about the player.</summary>
    public bool hasUserConsent { get; set; }

    /// <summary>The player may be a child, as far as the game knows.</summary>
    public bool isAgeRestrictedUser { get; set; } = true;

    public void initialize(Action callback)
    {
        Helpers.SetMaxSDKPrivacyValues();
        callback();
    }
}
