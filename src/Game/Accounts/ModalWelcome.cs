using Operation = Ridar.BootStrap.BootStrapLayer.Operation;

namespace Ridar;

/// <summary>
/// The first screen: shows how the start goes. New players are welcomed, and begin with a tap; who has been here before goes straight
/// on to the lobby.
/// </summary>
public sealed class ModalWelcome : MonoModal
{
    const float LoadingTextDuration = 2;
    const string NoUserIDFormatter = "v{0}", UserIdFormatter = "v{0} - User: {1}";

    static string DefaultSupportURL => Config.SupportUrl;

    [Field] Image _welcomeBackground;
    [Field] AnimationSequenceSkeleton _logo;
    [Field] SharedLoading _sharedLoading;

    /// <summary>Lies over everything when the game starts, and fades.</summary>
    [Field] Group _fadeIn;
    [Field] Button _facebookButton, _appleButton;
    [Field] SceneObject _appleContainer;

    /// <summary>What is offered beside the tap that leads on: to who seems to be new, and to everybody else.</summary>
    [Field] SceneObject _firstUserArea, _existingUserArea;
    [Field] Button _settingsButton, _supportButton;
    [Field] PolishingTextLoop _loadingText;
    [Field] Text _debugTextField;

    public SharedLoading sharedLoading => _sharedLoading;

    /// <summary>Stays until the player taps, whoever it is.</summary>
    public bool forceWelcome { get; set; }

    /// <summary>The player has just signed in, and need not be asked again.</summary>
    public bool cameFromSignInOptions { get; set; }

    /// <summary>The key is the template's own path: the screen is there before any table is.</summary>
    public static Task Make(Action<ModalWelcome>? initialization = null, string prefabkey = "modal/ModalWelcome") =>
        Make(initialization, prefabkey, useLocalPath: true);

    public override void make()
    {
        base.make();
        ServerBase.OnAfterGetMe += handleGetMeUpdate;
        _settingsButton.Object.Active = false;
        _supportButton.Object.Active = DefaultSupportURL.Length > 0;
        updateDebugInfo();
        WelcomeScreenOverrideData.Show(_welcomeBackground);
        if (BootStrap.Singleton?.isCompleted(Operation.GetMe) == true)
            handleBootstrapOperationCompleted(Operation.GetMe);
        else
            BootStrap.OnOperationCompleted += handleBootstrapOperationCompleted;
        if (BootStrap.Complete)
        {
            _fadeIn.Alpha = 0;
            handleLoadingComplete();
            return;
        }
        _sharedLoading.onComplete += handleLoadingComplete;
        TypeDataLoader.OnTypeDataLoaded += startLoadingText;
        if (!IsEnglish && !Localizations2.Initialized)
        {
            _loadingText.Object.Active = false; // until there is one that the player can read
            Localizations2.OnInitialized += ShowLoadingText;
        }
        _ = new Sequence().Owner(this).Append(_fadeIn.FadeTo(0, 0.5f)).Join(_logo.play("intro")).Append(() => _logo.skeleton.Play("idle", loop: true));
        toState<StateLoading>();
    }

    /// <summary>The tap anywhere.</summary>
    public void tapPlayAsGuest() => Helpers.CheckTOS(loadToLobby);

    public void tapPlayedBefore() => ModalSignInOptions.Make();

    public void tapFacebook() => Connect(PublishingEngine.AuthenticationPlatform.Facebook);

    public void tapApple() => Connect(PublishingEngine.AuthenticationPlatform.Apple);

    /// <summary>Before anybody is signed in there is only the page in the web, if the game has one.</summary>
    public void tapSupport()
    {
        if (BootStrap.Singleton!.isCompleted(Operation.GetMe))
            SupportManager.showHelp();
        else
            Helpers.OpenUrl(Helpers.settingString("support_url", DefaultSupportURL)!);
    }

    void Connect(PublishingEngine.AuthenticationPlatform platform) => Helpers.CheckTOS(() =>
    {
        toState<StateConnecting>();
        PublishingEngine.ForcePromptConnect(platform, callback: afterNetworkConnect, loadingContext: Constants.Contexts.Welcome);
    });

    /// <summary>Who is connected may be another player now, and this window is gone.</summary>
    void afterNetworkConnect(bool connected)
    {
        if (connected)
            Helpers.CheckTOS(loadToLobby);
        else
            toState<StatePlay>();
    }

    void loadToLobby()
    {
        LeadNewPlayer();
        if (!IsClosed)
            interactabilityPause(0);
        if (!MusicPlayer.Mute)
        {
            MusicPlayer.Singleton.stopMusic();
            Helpers.playSound("welcome_bingo_transition");
        }
        AbstractInterOpenAdController.Instance?.handleWelcomeScreenSeen();
        Helpers.loadLobbyContext(Helpers.GetCurrentLogoScreen(), new(), openImmediate: SkipsWelcome, loadingScreenInit: screen =>
        {
            if (!IsClosed)
                _logo.Object.Active = false; // that screen comes with its own
            if (Helpers.settingBool("enable_cold_inter_open_ads") && ZEMBTutorials.ActiveTutorial == null && DeepLinkManager.Instance?.isWaiting != true)
                AbstractInterOpenAdController.Instance?.addColdInteropToScreen(screen);
        });
    }

    /// <summary>Who comes for the first time is led through a round from the lobby on.</summary>
    internal static void LeadNewPlayer()
    {
        if (ZEMBTutorials.TutorialAvailable(Constants.Tutorial.MainFtue.Key))
            ZEMBTutorials.TutorialBegin(Constants.Tutorial.MainFtue.Key, logStart: false);
    }

    void handleGetMeUpdate()
    {
        Preferences.Set(Constants.PlayerPrefKeys.LocalUserId, Game.Me!.id);
        updateDebugInfo();
    }

    /// <summary>With the player's record there is somebody whose settings can be changed, and who can write to the support desk.</summary>
    void handleBootstrapOperationCompleted(Operation operation)
    {
        if (operation != Operation.GetMe || Game.Me == null)
            return;
        _settingsButton.Object.Active = Helpers.settingBool("enable_welcome_settings");
        _supportButton.Object.Active = true;
        handleGetMeUpdate();
    }

    void handleLoadingComplete()
    {
        _sharedLoading.onComplete -= handleLoadingComplete;
        BootStrap.OnOperationCompleted -= handleBootstrapOperationCompleted;
        Helpers.clearCachedUserData();
        if (Helpers.PlatformSupportsPushPrompt && Helpers.settingBool("promt_notifs_at_welcome") && !NotificationProvider.hasRespondedToLocalNotifPrompt)
            NotificationWrapper.PromptForPushNotificationsWithUserResponse(_ => handleWelcomeStep());
        else
            handleWelcomeStep();
    }

    void handleWelcomeStep()
    {
        bool isFirst = ZEMBTutorials.IsActive(Constants.Tutorial.MainFtue.Key) || ZEMBTutorials.TutorialAvailable(Constants.Tutorial.MainFtue.Key) || IsAsked("dev_force_login");
        _firstUserArea.Active = isFirst;
        _existingUserArea.Active = !isFirst;
        if (SkipsWelcome)
            tapPlayAsGuest();
        else
            toState<StatePlay>();
    }

    bool SkipsWelcome => !forceWelcome && (cameFromSignInOptions || !IsAsked("dev_always_show_welcome") && !IsAsked("dev_force_login")) &&
        (Enum.GetValues<PublishingEngine.AuthenticationPlatform>().Any(IsSignedIn) ||
            Game.Me?.getRowSet("stats").getOrCreate("sessions").getInt("c") >= Helpers.settingInt("welcome_screen_session_limit"));

    static bool IsSignedIn(PublishingEngine.AuthenticationPlatform platform) =>
        platform != PublishingEngine.AuthenticationPlatform.DeviceID && PublishingEngine.connectedToPlatform(platform);

    static bool IsAsked(string column) => Game.Me?.personal.getBool(column) == true;

    static bool IsEnglish => Device.Language.StartsWith("en", StringComparison.Ordinal);

    void ShowLoadingText() => _loadingText.Object.Active = true;

    /// <summary>There are English lines only. Others keep the one that the template has.</summary>
    void startLoadingText()
    {
        TypeDataLoader.OnTypeDataLoaded -= startLoadingText;
        if (!IsEnglish || TypeSelect.Select("loading_messages") is not { count: > 0 } lines)
            return;
        _loadingText.setText(lines.rows.ConvertAll(static row => row.getString("message")), -1, LoadingTextDuration, randomOrder: true);
        _loadingText.loopText();
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        ServerBase.OnAfterGetMe -= handleGetMeUpdate;
        BootStrap.OnOperationCompleted -= handleBootstrapOperationCompleted;
        TypeDataLoader.OnTypeDataLoaded -= startLoadingText;
        Localizations2.OnInitialized -= ShowLoadingText;
    }

    void updateDebugInfo()
    {
        string user = Preferences.Get(Constants.PlayerPrefKeys.LocalUserId, "");
        _debugTextField.Value = string.Format(user.Length > 0 ? UserIdFormatter : NoUserIDFormatter, Helpers.FullVersion, user);
    }

    /// <summary>There is nothing behind this screen but the desktop.</summary>
    protected override void processInput()
    {
        if (state is StatePlay)
            Helpers.AskToQuit();
    }

    sealed class StateLoading : MonoState;

    sealed class StatePlay : MonoState<ModalWelcome>
    {
        public override void enter(Map? parameters = null)
        {
            _m._facebookButton.Object.Active = !AuthenticationFacebook.Connected;
            _m._appleContainer.Active = AuthenticationApple.IsOffered;
            _m._appleButton.Object.Active = !AuthenticationApple.Connected;
        }
    }

    sealed class StateConnecting : MonoState;
}
