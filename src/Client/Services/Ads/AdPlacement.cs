namespace Ridar;

/// <summary>A place in the game where an advertisement can be watched: when, how often, and what the server hears of it.</summary>
public sealed class AdPlacement : StateMachine
{
    readonly AdDriver _driver;
    User? _me;
    VexmorMLNode? _reqMl;
    int _playsDuringSession, _looksAgainAt;
    bool _available;

    public AdPlacement(TypeRow type, AdDriver driver)
    {
        (this.type, _driver) = (type, driver);
        toState<StateIdle>();
    }

    public event Action<AdPlacement>? OnAdPlayStarted, OnAdPlayComplete;

    /// <summary>There is an advertisement for it again.</summary>
    public event Action? onAdAvailable;

    /// <summary>What <see cref="isAvailable"/> says has changed.</summary>
    public event Action? onUpdateAvailable;

    public TypeRow type { get; }
    public AdDriver getDriver => _driver;
    public int lastPlay => Row.getInt("last_used");
    public int usedToday => AdLimits.UsedToday(Row, ServerTime.Now);

    /// <summary>One that was watched here has paid for nothing yet.</summary>
    public bool hasCredit => Row.getInt("amount") > 0;

    VexmorRow Row => Game.Me!.getRowSet("ad_placements").getOrCreate(type.id);

    /// <summary>Whether one can be watched here now.</summary>
    public bool isAvailable()
    {
        bool available = Game.Me != null && CanPlay();
        if (available == _available)
            return available;
        _available = available;
        onUpdateAvailable?.Invoke();
        return available;
    }

    bool CanPlay()
    {
        Watch();
        return AdPlayer.IsReady && !AdPlayer.Paused && !AdPlayer.IsPlayingAd && state is StateVideoReady &&
            (type.getInt("max_per_session") is var most && (most == -1 || _playsDuringSession < most)) &&
            (type.getInt("ad_delay") is var delay && (delay == -1 || Clock.Real > delay)) &&
            AdPlayer.AdsReq.canAfford() && AdLimits.Allow(type, RuleWorld.Instance) && _driver.isAvailable();
    }

    /// <summary>Looks again when the player's rows change, or when the pause after the last one is over.</summary>
    void Watch()
    {
        if (_me != Game.Me)
        {
            _reqMl?.dispose();
            _me = Game.Me;
            _reqMl = type.getVXM("req_ml");
            _reqMl.activateEvents(0);
            _reqMl.onProgress += _ => isAvailable();
            Row.onUpdate += row => isAvailable();
        }
        int pauseEnds = AdLimits.PauseEnds(type, Row);
        if (pauseEnds <= ServerTime.Now || pauseEnds == _looksAgainAt)
            return;
        _looksAgainAt = pauseEnds;
        ServerTime.At(pauseEnds, () => isAvailable());
    }

    /// <summary>Shows an advertisement.</summary>
    /// <param name="callback">Hears <see cref="AdPlayer.ViewResult.Watched"/> when the server has accepted it; nothing else pays.</param>
    /// <param name="afterReward">Gets the server's reply to one that was watched for a reward, with what it "paid".</param>
    /// <param name="watchData">What it is watched for, such as "shopItemId".</param>
    public void play(Action<AdPlayer.ViewResult> callback, Action<ServerRequest>? afterReward = null, Dictionary<string, string>? watchData = null)
    {
        if (!isAvailable())
        {
            OnAdPlayStarted?.Invoke(this);
            OnAdPlayComplete?.Invoke(this);
            callback(AdPlayer.ViewResult.Failed);
            return;
        }
        OnAdPlayStarted?.Invoke(this);
        toState(new StatePlaying(callback, afterReward, watchData));
    }

    public override string ToString() => $"{type.id} - {type.getString("name")}";

    sealed class StateIdle : State<AdPlacement>
    {
        public override void enter()
        {
            if (_m._driver.isAvailable())
                videoLoaded();
            else
                _m._driver.onVideoLoaded += videoLoaded;
        }

        public override void exit()
        {
            base.exit();
            _m._driver.onVideoLoaded -= videoLoaded;
        }

        void videoLoaded()
        {
            AdPlacement placement = _m;
            toState<StateVideoReady>();
            placement.onAdAvailable?.Invoke();
        }
    }

    sealed class StateVideoReady : State;

    sealed class StatePlaying(Action<AdPlayer.ViewResult> callback, Action<ServerRequest>? afterReward, Dictionary<string, string>? watchData) : State<AdPlacement>
    {
        ServerBase.VideoAdsWatched? _told;
        Action _resumeCounters = static () => { };

        public override void enter()
        {
            _m._playsDuringSession++;
            _m._driver.play(afterPlay, Values.Text(_m.type.id), earned);
        }

        /// <summary>The server hears of it at once: it counts also when the game is closed before the player is back in it.</summary>
        void earned()
        {
            if (_told != null || _m._driver.adType == AdPlayer.AdType.Interstitial)
                return;
            AdPlayer.RewardedAdWatched();
            _resumeCounters = MonoShared.PauseUpdates(0); // what is paid is shown when the player can see it
            _told = new(_m.type.id, null, watchData);
        }

        async void afterPlay(AdPlayer.ViewResult result)
        {
            AnalyticsManager.LogEvent("adjust_video_token");
            bool isBreak = _m._driver.adType == AdPlayer.AdType.Interstitial;
            if (isBreak)
                _ = new ServerBase.VideoAdsWatched(_m.type.id, null, watchData); // it counts, however it went: the next one may take its time
            if (!isBreak && result == AdPlayer.ViewResult.Watched)
                earned(); // not every service says so before
            if (_told == null)
            {
                End(result);
                return;
            }
            ServerRequest reply = await _told;
            End(ModalMessage.TellsRefusal(reply) ? AdPlayer.ViewResult.Failed : AdPlayer.ViewResult.Watched);
            afterReward?.Invoke(reply);
            _resumeCounters();
            if (reply.wasSuccessful)
                AdPlayer.AfterRewardComplete();
        }

        /// <summary>Whoever waits for the result may play the next one.</summary>
        void End(AdPlayer.ViewResult result)
        {
            AdPlacement placement = _m;
            toState<StateIdle>();
            placement.OnAdPlayComplete?.Invoke(placement);
            placement.isAvailable();
            callback(result);
        }
    }
}
