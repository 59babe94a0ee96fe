namespace Ridar;

/// <summary>
/// The pass of the season that runs, in whichever window: <see cref="initialize"/> when that opens, and <see cref="passSelected"/> whenever
/// the pass comes into sight.
/// </summary>
public sealed class SharedEventSeasonPass : MonoStateMachine
{
    [Field] PassRoad _road;
    [Field] Countdown _timerText;
    [Field] SceneObject _activateButton, _activeOn;

    PayoutsMilestones _premium = null!;

    /// <summary>Lets no taps through for so many seconds, or until the action that it gives is called.</summary>
    public event Func<float, Action>? PauseEvent;

    /// <summary>The player takes rewards; that has ended.</summary>
    public event Action? onCollectStart, onCollectEnd;

    protected override void OnCreate()
    {
        base.OnCreate();
        _road.onTapLocked += tapActivate;
        _road.onCollectBegin += () => onCollectStart?.Invoke();
        _road.onCollectComplete += () => onCollectEnd?.Invoke();
    }

    public void initialize()
    {
        _premium = PayoutsMilestones.Get(Constants.PayoutsMilestones.SeasonPassPremium);
        _road.Show(_premium, PayoutsMilestones.Get(Constants.PayoutsMilestones.SeasonPassBasic), _premium.progress,
            Seasons.IsNewStyleSeason ? static step => new Server.SeasonsCompleteNextMilestone(step) : null);
        _timerText.countTo(Seasons.SeasonsPRow.getInt("end_time"), () => toState<StateLoading>());
        ShowPremium();
        toState<StateReady>();
    }

    public async void passSelected()
    {
        Game.WaitOneFrame(_road.ScrollToReached);
        Action? release = PauseEvent?.Invoke(0);
        await RollCallLocation.Fire(Constants.RollCallLocations.SeasonsPassTab);
        release?.Invoke();
    }

    /// <summary>Sells the pass; as long as there is some of the season left, with more that goes with it.</summary>
    public async void tapActivate()
    {
        const string pack = "modal_seasons_pass_pack";
        await ModalShopItem.Make(null, ModalShopItem.IsAvailable(pack) ? pack : "modal_seasons_pass_single");
        if (Exists(this))
            ShowPremium();
    }

    public void tapEducation() => ModalEducationPanels.Make(prefabkey: "modal_education_season_pass");

    void ShowPremium()
    {
        bool isOwned = _premium.reqML.canAfford();
        (_activateButton.Active, _activeOn.Active) = (!isOwned, isOwned);
        _road.Refresh();
    }

    /// <summary>The season is over, and the next one begins.</summary>
    sealed class StateLoading : MonoState<SharedEventSeasonPass>
    {
        public override async void enter(Map? parameters = null)
        {
            await LiveOpsSync.syncAll();
            if (!exited && Seasons.SeasonsPRow.getInt("end_time") > ServerTime.Now)
                _m.initialize();
        }
    }

    sealed class StateReady : MonoState;
}
