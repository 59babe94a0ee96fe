namespace Ridar;

/// <summary>The pass of the season that runs, in whichever window.</summary>
public sealed class SharedEventSeasonPass : MonoStateMachine
{
    [Field] PassRoad _road;
    [Field] Countdown _timerText;
    [Field] SceneObject _activateButton, _activeOn;

    PayoutsMilestones? _premium;

    protected override void OnCreate()
    {
        base.OnCreate();
        _road.onTapLocked += tapActivate;
    }

    protected override void Start()
    {
        initialize();
        passSelected();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        if (_premium != null)
            passSelected();
    }

    void initialize()
    {
        _premium = PayoutsMilestones.Get(Constants.PayoutsMilestones.SeasonPassPremium);
        _road.Show(_premium, PayoutsMilestones.Get(Constants.PayoutsMilestones.SeasonPassBasic), _premium.progress,
            Seasons.IsNewStyleSeason ? static step => new Server.SeasonsCompleteNextMilestone(step) : null);
        _timerText.countTo(Seasons.SeasonsPRow.getInt("end_time"), () => toState<StateLoading>());
        ShowPremium();
        toState<StateReady>();
    }

    /// <summary>It has come into sight.</summary>
    async void passSelected()
    {
        Game.WaitOneFrame(_road.ScrollToReached);
        using (Object.GetAbove<MonoModal>()?.Hold(atMost: 10))
            await RollCallLocation.Fire(Constants.RollCallLocations.SeasonsPassTab);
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
        bool isOwned = _premium!.reqML.canAfford();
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
