namespace Ridar;

/// <summary>The pass of the season that runs, in whichever window.</summary>
public sealed class SharedEventSeasonPass : Component
{
    [Field] PassRoad _road;
    [Field] SceneObject _activateButton, _activeOn;

    PayoutsMilestones? _premium;

    protected override void OnCreate() => _road.onTapLocked += tapActivate;

    protected override void Start()
    {
        _premium = PayoutsMilestones.Get(Constants.PayoutsMilestones.SeasonPassPremium);
        _road.Show(_premium, PayoutsMilestones.Get(Constants.PayoutsMilestones.SeasonPassBasic), _premium.progress,
            Seasons.IsNewStyleSeason ? static step => new Server.SeasonsCompleteNextMilestone(step) : null);
        ShowPremium();
        passSelected();
    }

    protected override void OnEnable()
    {
        if (_premium != null)
            passSelected();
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

    public void tapEducation() => ModalEducationPanels.Make(prefabkey: Seasons.IsNewStyleSeason ? "modal_education_season_pass" : "modal_education_events");

    void ShowPremium()
    {
        bool isOwned = _premium!.reqML.canAfford();
        (_activateButton.Active, _activeOn.Active) = (!isOwned, isOwned);
        _road.Refresh();
    }
}
