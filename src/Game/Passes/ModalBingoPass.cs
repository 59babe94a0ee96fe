namespace Ridar;

/// <summary>The bingo pass that runs: what it gives, and how far the player is.</summary>
public sealed class ModalBingoPass : MonoModalAnimated
{
    /// <summary>Seconds that new players have for what the pass gives, before it is offered to them.</summary>
    const float FirstLook = 2;

    [Field] PassRoad _road;
    [Field] SceneObject internalObjectContainer;
    [Field] Countdown timeLeftText;

    /// <summary>Sells the pass, and what is there in its place when the player has it.</summary>
    [Field] SceneObject activateButton, activeOn;

    bool _confirms;

    /// <summary>The player has taken rewards.</summary>
    public event Action? onCollectComplete;

    public PayoutsMilestones? activeMilestone { get; private set; }

    public static Task Make(Action<ModalBingoPass>? initialization = null, string prefabKey = "modal_bingo_pass") => Make<ModalBingoPass>(initialization, prefabKey);

    static VexmorRow Points => Game.Me!.getRowSet("currencies").getOrCreate(Constants.Currencies.BingoPassPoints);

    public override void make()
    {
        base.make();
        _road.onTapLocked += tapActivate;
        _road.OffersPass = static () => BingoPassPremiumRewardsPromo.IsDue;
        _road.onArrived += Confirm;
        _road.onCollectComplete += () => onCollectComplete?.Invoke();
        toState<StateLoading>();
    }

    public async void tapActivate()
    {
        await ModalShopItem.MakeBingoPassShop();
        if (!IsClosed)
            ShowPremium();
    }

    public void tapEducation() => ModalEducationPanels.Make(prefabkey: "modal_education_bingo_pass");

    void ShowPremium()
    {
        bool isOwned = activeMilestone!.reqML.canAfford();
        (activateButton.Active, activeOn.Active) = (!isOwned, isOwned);
        _road.Refresh();
    }

    /// <summary>The next visit counts from here.</summary>
    async void Confirm()
    {
        if (_confirms || Points.getInt("amount_confirmed") >= Points.getInt("amount"))
            return;
        _confirms = true;
        await new Server.PassConfirmPoints();
        _confirms = false;
    }

    /// <summary>What ended or began since the player was here last is told to the server first.</summary>
    sealed class StateLoading : MonoState<ModalBingoPass>
    {
        public override async void enter(Map? parameters = null)
        {
            ModalBingoPass modal = _m;
            modal.internalObjectContainer.Active = false;
            await BingoPass.Sync();
            if (exited || modal.IsClosed)
                return;
            if (BingoPass.IsRunning)
                modal.toState<StateActive>();
            else
                modal.close();
        }
    }

    sealed class StateActive : MonoState<ModalBingoPass>
    {
        public override async void enter(Map? parameters = null)
        {
            ModalBingoPass modal = _m;
            modal.internalObjectContainer.Active = true;
            modal.activeMilestone = BingoPass.PremiumMilestones!;
            modal._road.Show(modal.activeMilestone, BingoPass.BasicMilestones!, Points.getInt("amount_confirmed"), static step => new Server.PassCompleteNextMilestone(step));
            modal.ShowPremium();
            modal.closeAt(BingoPass.PremiumPassEndTime, modal.timeLeftText);
            Game.WaitOneFrame(modal._road.ScrollToReached);
            const string tutorial = Constants.Tutorial.BingoPass.Key;
            using Held taps = modal.Hold(atMost: 10);
            bool isLed = ZEMBTutorials.IsActive(tutorial);
            ZEMBTutorials.TutorialEnd(tutorial, TutorialEnding.Known);
            if (isLed)
            {
                await new Sequence().Owner(modal).AppendInterval(FirstLook);
                if (!modal.IsClosed && modal.activateButton.Active)
                    await ModalShopItem.MakeBingoPassShop();
            }
            else
                await RollCallLocation.Fire(Constants.RollCallLocations.BingoPass);
            if (!modal.IsClosed)
                modal.ShowPremium();
        }
    }
}
