namespace Ridar;

/// <summary>
/// Plays advertisements, each at a place in the game that has its row in the table "ad_placements":
/// <code>
/// if (AdPlayer.GetPlacement(8) is { } placement &amp;&amp; placement.isAvailable())
///     placement.play(result => …);   // Watched: the server has accepted it
/// </code>
/// </summary>
public sealed class AdPlayer : StateMachine
{
    public enum AdType { Rewarded = 0, Interstitial = 1 }
    public enum ViewResult { Unwatched = 0, Watched = 1, Skipped = 2, Failed = 3 }

    static AdPlayer? _Singleton;
    static AdPlacement? _currentlyPlayingAd;
    static int _PauseCount;

    readonly Dictionary<int, AdPlacement> _placements = [];

    /// <summary>The player knows whether there are advertisements.</summary>
    public static event Action? OnLoaded;

    /// <summary>The server has accepted one that was watched for a reward.</summary>
    public static event Action? onAfterAdWatch;

    /// <summary>Some placement begins to play, and has ended, however it went.</summary>
    public static event Action? OnAdPlayStarted, OnAdPlayComplete;

    static AdPlayer() => Statics.OnReset(static () =>
    {
        _Singleton = null;
        _currentlyPlayingAd = null;
        _PauseCount = RewardedAdsWatched = LastRewardedPlay = 0;
        OnLoaded = onAfterAdWatch = OnAdPlayStarted = OnAdPlayComplete = null;
        Service = Platform();
    });

    /// <summary>Who shows them.</summary>
    public static IAdService Service { get; set; } = Platform();

    /// <summary>Since the game was started.</summary>
    public static int RewardedAdsWatched { get; private set; }
    public static int LastRewardedPlay { get; private set; }

    /// <summary>What players have to meet for any advertisement at all.</summary>
    public static VexmorMLNode AdsReq => Helpers.settingVXM("ads_req_ml") ?? VexmorML.Make("[]");

    public static bool IsReady => _Singleton?.state is StateLoaded;
    public static bool Paused => _PauseCount > 0;
    public static bool IsPlayingAd => _currentlyPlayingAd != null;

    static IAdService Platform() => Config.HardwarePlatform == PublishingEngine.HardwarePlatform.WebGL ? new ApplixirWebGL() : new TrialAds();

    public static void Initialize()
    {
        _Singleton = new();
        _Singleton.toState<StateLoading>();
    }

    /// <summary>While somebody holds a pause, there is no advertisement anywhere.</summary>
    public static void PauseSet() => _PauseCount++;

    public static void PauseRemove() => _PauseCount--;

    /// <summary>The place for advertisements with that id, if the game has it and has advertisements.</summary>
    public static AdPlacement? GetPlacement(int id)
    {
        AdPlacement? placement = _Singleton?._placements.GetValueOrDefault(id);
        if (placement == null && IsReady)
            ErrorReporting.ErrorOccured("AdPlayer GetPlacement null placement", LogKind.Error, id);
        return placement;
    }

    public static bool IsAdPlacementAvaliable(int id) => GetPlacement(id)?.isAvailable() ?? false;

    public static bool reachedDailyLimit() => AdLimits.ReachedDailyLimit(RuleWorld.Instance);

    /// <summary>Whether advertisers may choose by what they know about the player.</summary>
    public static void SetTargetedAdsConsent(bool consent) => MaxWrapper.Instance.hasUserConsent = consent;

    internal static void RewardedAdWatched()
    {
        RewardedAdsWatched++;
        LastRewardedPlay = ServerTime.Now;
    }

    internal static void AfterRewardComplete() => onAfterAdWatch?.Invoke();

    static void handleAdWatchStart(AdPlacement placement)
    {
        if (_currentlyPlayingAd != null)
            Log.Error($"[Ads]: Trying to play placement {placement} when placement {_currentlyPlayingAd} hasn't yet completed.");
        _currentlyPlayingAd = placement;
        OnAdPlayStarted?.Invoke();
    }

    static void handleAdWatchComplete(AdPlacement placement)
    {
        if (_currentlyPlayingAd == placement)
            _currentlyPlayingAd = null;
        else
            Log.Error($"[Ads]: Placement {placement} has triggered as complete before {_currentlyPlayingAd} which was started first.");
        OnAdPlayComplete?.Invoke();
    }

    /// <summary>Makes the placements when there is a service that advertisements come from.</summary>
    sealed class StateLoading : State<AdPlayer>
    {
        public override void enter()
        {
            bool isThere = Config.HardwarePlatform switch
            {
                PublishingEngine.HardwarePlatform.Editor => true,
                PublishingEngine.HardwarePlatform.WebGL => Helpers.settingBool("webgl_ads"),
                _ => Config.DistributionPlatform != PublishingEngine.DistributionPlatform.AmazonApps && MaxWrapper.IsEnabledBySetting,
            };
            if (!isThere)
                toState<StateNotSupported>();
            else if (Config.HardwarePlatform is PublishingEngine.HardwarePlatform.Editor or PublishingEngine.HardwarePlatform.WebGL)
                Build();
            else
                MaxWrapper.Instance.initialize(Build);
        }

        void Build()
        {
            if (exited)
                return;
            AdDriver interstitial = new(AdType.Interstitial), rewarded = new(AdType.Rewarded);
            foreach (TypeRow row in TypeSelect.Select("ad_placements")?.rows.OrderBy(static row => row.id) ?? Enumerable.Empty<TypeRow>())
            {
                AdPlacement placement = new(row, row.hasColumn("ad_type") && row.getString("ad_type") == "Interstitial" ? interstitial : rewarded);
                placement.OnAdPlayStarted += handleAdWatchStart;
                placement.OnAdPlayComplete += handleAdWatchComplete;
                _m._placements[row.id] = placement;
            }
            toState<StateLoaded>();
            OnLoaded?.Invoke();
        }
    }

    sealed class StateLoaded : State;

    sealed class StateNotSupported : State
    {
        public override void enter() => OnLoaded?.Invoke();
    }
}
