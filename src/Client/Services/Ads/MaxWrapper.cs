namespace Ridar;

/// <summary>The service that chooses among advertisers, what the player allows it, and the link with its partner.</summary>
public sealed partial class MaxWrapper
{
    Task? _start;

    static MaxWrapper() => Statics.OnReset(static () => (Instance, Service, Partner) = (new(), null, null));

    public static MaxWrapper Instance { get; private set; } = new();
    public static bool IsEnabledBySetting => Helpers.settingBool("maxSDK_enabled");
    public static bool IsInitialized => IsEnabledBySetting && Instance._start?.IsCompleted == true;

    /// <summary>Without one there is nothing to choose from, and nobody waits for it.</summary>
    public static IMediationService? Service { get; set; }

    /// <summary>Advertisers may choose by what they know about the player.</summary>
    public bool hasUserConsent { get; set; }

    /// <summary>The player may be a child, as far as the game knows.</summary>
    public bool isAgeRestrictedUser { get; set; } = true;

    /// <summary>Starts it once. Everybody who asks is called back when it is ready.</summary>
    public async void initialize(Action callback)
    {
        await (_start ??= Begin());
        callback();
    }

    static async Task Begin()
    {
        Helpers.SetMaxSDKPrivacyValues();
        if (Service is not { } service || Game.Me is not { } me)
            return;
        await Await.Outside(async () =>
        {
            await service.Start(me.id, Helpers.settingListString("max_test_devices"), me.getInt("verbose") != 0 || me.personal.getInt("max_verbose") != 0);
            return true;
        }, static _ => false);
        ServerBase.OnAfterGetMe += static () => Service?.SetUser(Game.Me!.id);
    }
}
