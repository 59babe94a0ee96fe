/*
 * Shows the player's settings as switches and opens the windows for the rest. make hides the lines
 * that do not apply, sets each switch to the present value and attaches its handler; the handlers
 * write straight to the owner of the value, such as SoundPlayer or Device, and log the change. Two
 * of them, toggle4card and toggleNotifs, wait for an answer and may put the switch back.
 */
using NotificationPermission = Ridar.NotificationProvider.NotificationPermission;

namespace Ridar;

/// <summary>What players can have their way. Each switch shows and changes what its owner keeps.</summary>
public sealed class ModalSettings : MonoModalAnimated, ILocalized
{
    /// <summary>Of the table "haptics".</summary>
    const int SampleVibration = 12;

    /// <summary>The setting with the address of the game's page in a social network.</summary>
    const string LikeUsPage = "facebook_page_url";

    [Field] Button _languagesButton, _likeUsButton;
    [Field] ToggleStateButton _sfxToggle, _musicToggle, _voiceToggle, _notifsToggle, _vibeToggle, _4CardToggle, _fullScreenToggle;
    [Field] TextLocalized _userIdText, _versionText;
    [Field] StringLocalized _notifDisableMessage;

    /// <summary>Lines that some machines have no use for: older telephones decide about messages by themselves and have no windows, and nothing in a desktop shakes.</summary>
    [Field] SceneObject _notifsArea, _vibeArea, _fullScreenArea;
    [Field] SceneObject? _devToolsArea;

    public static Task Make(Action<ModalSettings>? initialization = null, string prefabKey = "modal_settings") => Make<ModalSettings>(initialization, prefabKey);

    /// <summary>
    /// Authorized alone counts as on. Denied and NotDetermined both show as off, and toggleNotifs
    /// tells them apart when the player switches on.
    /// </summary>
    static bool notificationToggleState => NotificationWrapper.GetUserPermissionState() == NotificationPermission.Authorized;

    public override void make()
    {
        base.make();
        updateLanguage();
        // Developers get the button even when the setting is off.
        _languagesButton.Object.Active = Game.Me!.isDev() || Helpers.settingBool("enable_multilingual_support");
        // A missing or empty address hides the button; tapLikeUs relies on that when it takes the
        // address as not null.
        _likeUsButton.Object.Active = Helpers.settingString(LikeUsPage) is { Length: > 0 };
        _devToolsArea?.Active = Game.Me.isDev();
        _notifsArea.Active = Helpers.PlatformSupportsPushPrompt;
        _fullScreenArea.Active = Device.HasWindow;
        _vibeArea.Active = Config.HardwarePlatform is PublishingEngine.HardwarePlatform.iOS or PublishingEngine.HardwarePlatform.Android;

        // Mute is the opposite of what the switch shows, so it is turned round here and again in
        // the handler: Mute false shows as on, and switching off sets Mute to true. Music and
        // voice work the same way.
        Follow(_sfxToggle, !SoundPlayer.Mute, toggleSound);
        Follow(_musicToggle, !MusicPlayer.Mute, toggleMusic);
        Follow(_voiceToggle, !VoicePlayer.Mute, toggleVoice);
        Follow(_notifsToggle, notificationToggleState, toggleNotifs);
        Follow(_vibeToggle, Helpers.VibrateEnabled, toggleVibe);
        Follow(_fullScreenToggle, Device.IsFullScreen, toggleFullScreen);
        // The event is raised from outside this window, so OnDestroy has to detach the handler, or
        // it would go on reaching for a switch that is gone.
        Device.FullScreenChanged += ShowFullScreen;
        Follow(_4CardToggle, Game.Me.personal.getBool("four_card_layout"), toggle4card);

        // The value is set silently and before the handler is attached, so opening the window is
        // not taken for a change by the player and logs nothing.
        static void Follow(ToggleStateButton toggle, bool now, ToggleStateButton.ToggleStateChangeDelegate changed)
        {
            toggle.toggleStateSilent(now);
            toggle.onToggleStateChanged += changed;
        }
    }

    protected override void OnDestroy()
    {
        Device.FullScreenChanged -= ShowFullScreen;
        base.OnDestroy();
    }

    /// <summary>There is a key for it, too.</summary>
    void ShowFullScreen(bool fills) => _fullScreenToggle.toggleStateSilent(fills);

    public void updateLanguage()
    {
        _userIdText.apply(Game.Me!.id);
        _versionText.apply(Helpers.FullVersion, Config.Build);
    }

    /// <summary>
    /// An assignment yields the value assigned, so this sets Mute and logs it in one go: switching
    /// off logs a togglestate of true, the new Mute.
    /// </summary>
    void toggleSound(bool enabled, ToggleStateButton toggle) => Log("SFXToggle", SoundPlayer.Mute = !enabled);

    void toggleMusic(bool enabled, ToggleStateButton toggle) => Log("BGMToggle", MusicPlayer.Mute = !enabled);

    void toggleVoice(bool enabled, ToggleStateButton toggle) => Log("VoiceToggle", VoicePlayer.Mute = !enabled);

    void toggleVibe(bool enabled, ToggleStateButton toggle)
    {
        Log("VibeToggle", Helpers.VibrateEnabled = enabled);
        // A sample to feel, only when switching on, and after VibrateEnabled has been set.
        if (enabled)
            Haptics.Vibrate(SampleVibration);
    }

    static void toggleFullScreen(bool enabled, ToggleStateButton toggle) => Log("FullScreenToggle", Device.IsFullScreen = enabled);

    async void toggle4card(bool enabled, ToggleStateButton toggle)
    {
        Log("4CardToggle", enabled);
        // TellsRefusal stands first so that the reply is awaited and a refusal told even if the
        // window has closed. Only then does IsClosed decide whether there is still a switch to put
        // back to the opposite of what was asked.
        if (ModalMessage.TellsRefusal(await new Server.ToggleFourCardLayout(enabled)) && !IsClosed)
            toggle.toggleStateSilent(!enabled);
    }

    /// <summary>The switch ends where the server has it.</summary>
    async void toggleNotifs(bool enabled, ToggleStateButton toggle)
    {
        using Held taps = Hold();
        // There are three ways. Off asks for confirmation and then sets Denied; on shows the
        // system's question if the player has not decided yet; on after an earlier decision sets
        // Authorized without that question.
        if (!enabled)
        {
            // Only the callback of the confirmation sets this. If the window ends in another way
            // it stays false, and the permission is left as it was.
            bool sure = false;
            await ModalConfirm.Make(_notifDisableMessage, () => sure = true);
            if (sure)
                await Await.Callback(static done => NotificationWrapper.SetUserPushNotificationState(NotificationPermission.Denied, done));
        }
        else if (NotificationWrapper.GetUserPermissionState() == NotificationPermission.NotDetermined)
            await Await.Callback(static done => NotificationWrapper.PromptForPushNotificationsWithUserResponse(_ => done()));
        else
            await Await.Callback(static done => NotificationWrapper.SetUserPushNotificationState(NotificationPermission.Authorized, done));
        // Reads the permission afresh instead of using enabled. Who switches on but then declines
        // sees the switch go back to off, and who does not confirm switching off sees it go back
        // to on.
        if (!IsClosed)
            toggle.toggleStateSilent(notificationToggleState);
    }

    public void tapLinkAccounts() => ModalLinkAccounts.Make();

    public void tapDevTools() => Make<MonoModal>(null, "modal_dev_tools");

    public void tapLanguage() => ModalLanguageSelect.Make();

    public void tapPrivacySettings() => ModalPrivacySettings.Make();

    public void tapDeleteAccount() => ModalDeleteAccount.Make();

    public void tapFAQ()
    {
        BigData.Log("FAQOpen", new Map());
        SupportManager.showFAQ();
    }

    public void tapSupport() => SupportManager.showHelp();

    public void tapTOS() => SupportManager.showTOS();

    public void tapPrivacyPolicy() => SupportManager.showPrivacyPolicy();

    public void tapLikeUs()
    {
        BigData.Log("LikeUs", new Map());
        Helpers.OpenUrl(Helpers.settingString(LikeUsPage)!);
    }

    static void Log(string toggle, bool state) => BigData.Log(toggle, new Map { ["togglestate"] = state });
}
