namespace Ridar;

/// <summary>
/// The first screen: shows how the start goes. New players are welcomed, and begin with a tap; who has been here before goes straight
/// on to the lobby.
/// </summary>
public sealed class ModalWelcome : MonoModal
{
    const float LoadingTextDuration = 2;
    const string NoUserIDFormatter = "v{0}", UserIdFormatter = "v{0} - User: {1}";

    [Field] SharedLoading _sharedLoading;

    /// <summary>Lies over everything when the game starts, and fades.</summary>
    [Field] Group _fadeIn;
    [Field] Text _debugTextField;
    [Field] PolishingTextLoop _loadingText;

    public SharedLoading sharedLoading => _sharedLoading;

    /// <summary>Stays until the player taps, whoever it is.</summary>
    public bool forceWelcome { get; set; }

    /// <summary>The key is the template's own path: the screen is there before any table is.</summary>
    public static Task Make(Action<ModalWelcome>? initialization = null, string prefabkey = "modal/ModalWelcome") =>
        Make(initialization, prefabkey, useLocalPath: true);

    public override void make()
    {
        base.make();
        updateDebugInfo();
        if (BootStrap.Complete)
        {
            _fadeIn.Alpha = 0;
            handleLoadingComplete();
            return;
        }
        _sharedLoading.onComplete += handleLoadingComplete;
        TypeDataLoader.OnTypeDataLoaded += startLoadingText;
        _fadeIn.FadeTo(0, 0.5f);
        toState<StateLoading>();
    }

    /// <summary>The tap anywhere.</summary>
    public void tapPlayAsGuest() => Helpers.CheckTOS(loadToLobby);

    /// <summary>Who comes for the first time is led through a round from there.</summary>
    void loadToLobby()
    {
        if (ZEMBTutorials.TutorialAvailable(Constants.Tutorial.MainFtue.Key))
            ZEMBTutorials.TutorialBegin(Constants.Tutorial.MainFtue.Key, logStart: false);
        interactabilityPause(0);
        Helpers.playSound("welcome_bingo_transition");
        Helpers.loadLobbyContext(Helpers.GetCurrentLogoScreen(), new());
    }

    void handleLoadingComplete()
    {
        _sharedLoading.onComplete -= handleLoadingComplete;
        Helpers.clearCachedUserData();
        if (Game.Me is { } me)
            Preferences.Set(Constants.PlayerPrefKeys.LocalUserId, me.id);
        updateDebugInfo();
        if (SkipsWelcome)
            tapPlayAsGuest();
        else
            toState<StatePlay>();
    }

    bool SkipsWelcome => !forceWelcome && Game.Me is { } me && !me.personal.getBool("dev_always_show_welcome") && !me.personal.getBool("dev_force_login") &&
        me.getRowSet("stats").getOrCreate("sessions").getInt("c") >= Helpers.settingInt("welcome_screen_session_limit");

    /// <summary>There are English lines only. Others keep the one that the template has.</summary>
    void startLoadingText()
    {
        TypeDataLoader.OnTypeDataLoaded -= startLoadingText;
        if (!Device.Language.StartsWith("en", StringComparison.Ordinal) || TypeSelect.Select("loading_messages") is not { count: > 0 } lines)
            return;
        _loadingText.setText(lines.rows.ConvertAll(static row => row.getString("message")), -1, LoadingTextDuration, randomOrder: true);
        _loadingText.loopText();
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        TypeDataLoader.OnTypeDataLoaded -= startLoadingText;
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
            ModalConfirm.Make(new("Do you want to leave the game?"), Device.Quit, prefabKey: "modal_confirm_end");
    }

    sealed class StateLoading : MonoState;

    sealed class StatePlay : MonoState;
}
