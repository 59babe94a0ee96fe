using System.Collections;

namespace Ridar;

/// <summary>What happens each time that the player comes to the lobby, one after the other.</summary>
public sealed class LobbyMainQueue : ContextQueue
{
    const string ActiveTutorial = "checkActiveTutorial";

    /// <summary>What makes the lobby. Each of these names is a <see cref="LobbyStep"/> or a <see cref="PlayerStep"/> in the folder of its feature.</summary>
    static readonly string[] _arrival =
    [
        "syncFourCardLayout", "checkHolidayEvents", "liveOpsSync", "makeLobbyModal", "makeInventories", "popPregame", "makeDevConsole", "makeMascot", "closeLoadingScreen",
        "launchParams",
    ];

    /// <summary>What waits there for the player. What Ridar has to teach comes when all that was won is theirs.</summary>
    static readonly string[] _waiting =
    [
        "checkForGameReimbursement", "claimCompletedSeasonSets", "checkForPrestige", "checkEpisodeComplete", "checkLevelUp", "checkVIPTierUp", "checkNewFeatureAvailable",
        "checkRaceToPavilo", "checkGoldenPassRollover", "checkVellicornResult", "checkForDailyLoginReward", "checkGyrvane",
        "checkVIPMonthlyPayout", "checkExtraPinatas", "checkBackstagePass", "fireMainQueueRollCall", "checkPopGiftboxOffers", "checkTindrelBasketsAvailable",
        "checkSkelpinLaunch", "checkSkelpinResult", "checkBingoStreaksLaunch", "checkProgressStreaksLaunch", "checkMirrendoLaunch", "checkFTUEBingoStreakEnd",
        "checkRateUsModal", "checkFacebookLikeUsModal", "checkPiggyBank", "keshBucksConversion", "leadToNewFeature", "checkEventsUnlocked",
        "eventLaunchScreens", "checkEventShopLaunch", "checkSeasonsStartEnd", "checkEpisodeCompletePopPregame", "checkEpisodeQuips", "enableIAM", "deepLinkModals",
    ];

    /// <summary>Developers may do without these, to be in the lobby sooner.</summary>
    static readonly string[] _skippedInHaste =
    [
        "checkForDailyLoginReward", "checkGyrvane", "checkVIPMonthlyPayout", "checkExtraPinatas", "checkBackstagePass", "fireMainQueueRollCall", "checkPopGiftboxOffers",
        "checkTindrelBasketsAvailable", "checkSkelpinLaunch", "checkSkelpinResult", "checkBingoStreaksLaunch", "checkProgressStreaksLaunch", "checkMirrendoLaunch",
        "checkRateUsModal", "checkFacebookLikeUsModal",
    ];

    /// <summary>Seconds that a step is waited for while nothing of it can be seen and nobody is asked for anything.</summary>
    const int Patience = 30;

    static ExchangeNode? _pregameExchange;
    static double _lastNews;

    readonly List<Step> _ahead = [];

    /// <summary>So many windows are enough, rewards included, where the design says so. More are when the player comes to the game.</summary>
    readonly int _most = Interlude.HasSetOut ? Interlude.Enough : Interlude.EnoughOnArrival;

    /// <summary>Seconds between two things that only tell something, for who comes back from a round and wants to play on.</summary>
    readonly int _quiet = Helpers.settingInt("seconds_between_news");

    /// <summary>Seconds after which a step is reported that doesn't end; none at 0.</summary>
    float _longStepTime = -1;
    Routine? _longStepCoroutine;
    Action _letAdsShow = static () => { };

    /// <summary>Windows that the player has seen on this arrival.</summary>
    public int windowsSeen { get; private set; }

    static LobbyMainQueue() => Statics.OnReset(static () => (_pregameExchange, _lastNews) = (null, 0));

    sealed class Cache : IPlayerCache
    {
        void IPlayerCache.Clear() => _pregameExchange = null;
    }

    /// <summary>Lets the rooms of that episode open when the player has seen what else waits in the lobby, now or the next time.</summary>
    public static void setPopPreGame(bool value, ExchangeNode? node) => _pregameExchange = value ? node : null;

    /// <summary>The rooms that are to open, which are then forgotten.</summary>
    internal static ExchangeNode? TakePregame()
    {
        ExchangeNode? node = _pregameExchange;
        _pregameExchange = null;
        return node;
    }

    protected override void Start()
    {
        _longStepTime = Helpers.settingFloat("main_queue_long_wait_time");
        AbstractInterOpenAdController.Instance?.claimDisableInterAdThread();
        _letAdsShow = Release.Once(static () => AbstractInterOpenAdController.Instance?.releaseDisableInterAdThread());
        MonoModal.OnModalOpen += CountWindow;
        Interlude.GoOn();
        base.Start();
    }

    void CountWindow(MonoModal modal)
    {
        if (modal is ModalLobby)
            return;
        windowsSeen++;
        if (!completed && !MonoModal.OpenModals.OfType<ModalPregame1>().Any()) // which counts itself
            Interlude.Count(modal);
    }

    protected override void OnDestroy()
    {
        MonoModal.OnModalOpen -= CountWindow;
        _letAdsShow(); // whoever goes from here into a round never sees the end of the queue
        base.OnDestroy();
    }

    protected override void addSteps()
    {
        bool hurries = Game.Me!.personal.getBool("dev_fast_main_queue");
        IReadOnlyList<Step> steps = Step.InOrder(Features.Of<Step>().Where(static step => step is LobbyStep or PlayerStep), [.. _arrival, ActiveTutorial, .. _waiting]);
        int made = steps.TakeWhile(static step => step.Name != ActiveTutorial && !_waiting.Contains(step.Name)).Count();
        bool isWelcomed = ZEMBTutorials.IsActive(Constants.Tutorial.MainFtue.Key);
        bool isTaught = isWelcomed || ZEMBTutorials.ActiveTutorial is { } active && LobbyLesson.Of(active.key) != null;
        if (!isTaught && ZEMBTutorials.ActiveTutorial is { } left)
            ZEMBTutorials.TutorialEnd(left.key, TutorialEnding.Dropped); // it was left in the middle, and nobody here goes on with it
        for (int i = 0; i < steps.Count; i++)
        {
            Step step = steps[i];
            if (i < made || (isTaught ? step.Name == ActiveTutorial && !isWelcomed : step.Name != ActiveTutorial && !(hurries && _skippedInHaste.Contains(step.Name))))
                Add(step);
        }
    }

    void Add(Step step)
    {
        try
        {
            step.Prepare();
        }
        catch (Exception error)
        {
            Log.Error(error, $"The step '{step.Name}', in advance");
        }
        _ahead.Add(step);
        addStep(new(step.Name, () =>
        {
            _ahead.Remove(step);
            if (!Interlude.Lets(step, () => HasRoom(step)))
                return Task.CompletedTask;
            return step.CanWait ? RunNews(step) : Run(step);
        }));
    }

    async Task RunNews(Step step)
    {
        int before = windowsSeen;
        await Run(step);
        if (windowsSeen > before)
            _lastNews = Clock.Now;
    }

    /// <summary>
    /// What only tells something leaves the last window to others, and waits while the player sees the lobby for the first time and looks around. What
    /// gives something needs room for all of it, unless it is the first. Without limits nobody waits.
    /// </summary>
    bool HasRoom(Step step) => step.CanWait
        ? Interlude.Windows < _most - 1 && !(_quiet > 0 && (Interlude.HasSetOut && Clock.Now < _lastNews + _quiet || Context.Get<LobbyState>()?.modal is { isNew: true }))
        : Interlude.Windows == 0 || Interlude.Windows + step.Windows + _ahead.Sum(static later => later.Reserved) <= _most;

    /// <summary>Nobody can tap in the lobby before the last step has ended, so one that never does is given up.</summary>
    async Task Run(Step step)
    {
        Task running = Interlude.Run(step);
        if (!running.IsCompleted)
        {
            var lost = new TaskCompletionSource();
            Routine watch = Run(WaitInVain(lost));
            await Task.WhenAny(running, lost.Task);
            watch.Stop();
            if (!running.IsCompleted)
            {
                Log.Error($"The step '{step.Name}' shows nothing and doesn't end. The next one comes.");
                return;
            }
        }
        await running;
    }

    static IEnumerator WaitInVain(TaskCompletionSource lost)
    {
        for (int quiet = 0; quiet < Patience; quiet = IsBusy ? 0 : quiet + 1)
            yield return Wait.RealSeconds(1);
        lost.SetResult();
    }

    static bool IsBusy => Pending.Count > 0 || ServerRequest.ActiveRequests > 0 || SharedLoadingScreenController.liveLoadingScreen is { loadCompleted: false } ||
        ZEMBTutorials.ActiveTutorial != null || MonoModal.OpenModals.Any(static window => window is not ModalLobby);

    protected override void startStep(StepDefinition step)
    {
        CrashReporter.SetCustomKey("LastMainQueueStepStarted", step.step);
        StopWatching();
        if (_longStepTime > 0)
            _longStepCoroutine = Run(longQueueCoroutine(_longStepTime));
        base.startStep(step);
    }

    protected override void completeStep(StepDefinition completedStep)
    {
        CrashReporter.SetCustomKey("LastMainQueueStepCompleted", completedStep.step);
        StopWatching();
        base.completeStep(completedStep);
    }

    protected override void completeQueue()
    {
        _letAdsShow();
        Interlude.End();
        base.completeQueue();
    }

    IEnumerator longQueueCoroutine(float waitTime)
    {
        yield return Wait.RealSeconds(waitTime);
        _longStepCoroutine = null;
        string what = $"The current step is taking longer than the expected amount of time: {currentStep}";
        Log.Error(what);
        CrashReporter.RecordException(what);
    }

    void StopWatching()
    {
        _longStepCoroutine?.Stop();
        _longStepCoroutine = null;
    }
}
