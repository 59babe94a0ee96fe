/*
 * Moves between not available, available and playing for one type of advertisement, whose unit
 * name comes from the settings by platform. Entering the not-available state starts tryLoad, which
 * repeats itself until a load succeeds; play uses what is ready, and detectState then asks the
 * service afresh which state holds. Loading can overlap with playing, so _isLoading is kept apart
 * from the state.
 */
namespace Ridar;

/// <summary>Keeps one advertisement of its kind ready, and shows it when a placement asks.</summary>
public sealed class AdDriver : StateMachine
{
    const int FirstRetryDelay = 5;

    readonly string _unit;
    int _retryDelay = FirstRetryDelay;
    /// <summary>
    /// Stays true through the pause after a failed load too, so calls in between return at once and
    /// a single chain of retries runs.
    /// </summary>
    bool _isLoading;

    public AdDriver(AdPlayer.AdType adType)
    {
        this.adType = adType;
        string kind = adType == AdPlayer.AdType.Interstitial ? "interstitial" : "reward";
        _unit = Config.HardwarePlatform switch
        {
            PublishingEngine.HardwarePlatform.iOS => Helpers.settingString($"maxSDK_{kind}_IOS") ?? "",
            PublishingEngine.HardwarePlatform.Android => Helpers.settingString($"maxSDK_{kind}_Android") ?? "",
            _ => "",
        };
        // Comes last, since without a ready advertisement it enters a state that loads at once and
        // needs adType and _unit.
        detectState();
    }

    /// <summary>One has been loaded.</summary>
    public event Action? onVideoLoaded;

    public AdPlayer.AdType adType { get; }

    public void detectState()
    {
        if (!AdPlayer.Service.IsReady(adType, _unit))
            toState<StateNotAvailable>();
        else if (state is not StateAvailable)
            toState<StateAvailable>();
    }

    /// <summary>Fetches one, again and again with ever longer pauses until there is one.</summary>
    public async void tryLoad()
    {
        if (_isLoading)
            return;
        _isLoading = true;
        AnalyticsManager.LogEvent(adType == AdPlayer.AdType.Interstitial ? "ad_load_interstitial" : "ad_load_rewarded");
        if (await Await.Outside(() => AdPlayer.Service.Load(adType, _unit), static _ => false))
        {
            _isLoading = false;
            _retryDelay = Helpers.settingInt("ad_initial_retry_delay", FirstRetryDelay);
            // A load that ends while another advertisement is shown leaves the playing state
            // alone; play finds the new one through detectState afterwards.
            if (state is not StatePlaying)
                toState<StateAvailable>();
            onVideoLoaded?.Invoke();
            return;
        }
        // Doubled before it is used: starting from 5, failures in a row wait 10, 20, 40 and so on,
        // up to 600 unless the setting gives another cap.
        _retryDelay = Math.Min(_retryDelay * 2, Helpers.settingInt("ad_retry_load_cap", 600));
        Game.DelayedCallback(() =>
        {
            _isLoading = false;
            tryLoad();
        }, _retryDelay);
    }

    public bool isAvailable()
    {
        // Asked first, because detectState would replace the playing state while the advertisement
        // still runs.
        if (state is StatePlaying)
            return false;
        detectState();
        return state is StateAvailable;
    }

    /// <summary>Answers once, when the player is back in the game.</summary>
    /// <param name="earned">Hears before that when the player has seen enough of it, if the service says so.</param>
    public async void play(Action<AdPlayer.ViewResult> callback, string placementId, Action earned)
    {
        if (!isAvailable())
        {
            callback(AdPlayer.ViewResult.Failed);
            return;
        }
        toState<StatePlaying>();
        AdPlayer.ViewResult result = Game.Me?.personal.getInt("dev_fake_ads") == 1 ? await Pretend() : await Show(placementId, earned);
        // Leaves the playing state before the callback, so whoever hears the result can ask for
        // the next one straight away.
        detectState();
        callback(result);
    }

    /// <summary>
    /// Doesn't call earned, so the returned Watched is the caller's only sign that it counts.
    /// </summary>
    async Task<AdPlayer.ViewResult> Pretend()
    {
        await ModalMessage.Make(new($"Ad Driver - Ad Played: {_unit}"), static message => message.setLayer(CanvasManager.Layer.DoNotDestroy));
        return AdPlayer.ViewResult.Watched;
    }

    async Task<AdPlayer.ViewResult> Show(string placementId, Action earned)
    {
        MusicPlayer.AdPause = true;
        AnalyticsManager.LogEvent(adType == AdPlayer.AdType.Interstitial ? "ad_show_interstitial" : "ad_show_rewarded");
        Task<IAdService.Showing> showing = Await.Outside(() => AdPlayer.Service.Show(adType, _unit, placementId, earned), static _ => new(AdPlayer.ViewResult.Failed));
        if (!AdPlayer.Service.IsReady(adType, _unit))
            tryLoad(); // the next one, while this one is seen
        IAdService.Showing shown = await showing;
        MusicPlayer.AdPause = false;
        if (shown.Error != 0)
            ErrorReporting.ErrorOccured("MaxSDK Callback: Ad Error", LogKind.Error, shown.Error, data: new() { ["error"] = shown.Error, ["adUnitId"] = _unit });
        if (shown.Revenue != null)
            _ = new ServerBase.VideoAdsRevenuePaid(shown.Revenue);
        return shown.Result;
    }

    /// <summary>None is loaded: one is fetched.</summary>
    sealed class StateNotAvailable : State<AdDriver>
    {
        public override void enter() => _m.tryLoad();
    }

    sealed class StateAvailable : State;

    sealed class StatePlaying : State;
}
