/*
 * Shows the running bingo pass in two steps. StateLoading hides the content while BingoPass.Sync
 * runs, then goes on to StateActive, or closes the window when no pass runs. StateActive sets
 * activeMilestone, fills the road, ties the window to the end of the pass, and plays the lesson or
 * reports the visit. ShowPremium runs again after whatever may have sold the pass, and needs
 * activeMilestone to be set. Server calls and shops can outlast the window, so IsClosed is asked
 * before it is touched again.
 */
using Lesson = Common.Constants.Tutorial.BingoPass;

namespace Ridar;

/// <summary>The bingo pass that runs: what it gives, and how far the player is.</summary>
public sealed class ModalBingoPass : MonoModalAnimated
{
    /// <summary>Seconds that new players have for what the pass gives, before it is offered to them.</summary>
    const float FirstLook = 2, Dark = 0.7f;

    [Field] PassRoad _road;
    [Field] SceneObject internalObjectContainer;
    [Field] Countdown timeLeftText;
    [Field] TutorialDimAndHighlight tutorialDimHighlight;

    /// <summary>Tells developers where the steps come from.</summary>
    [Field] Text devBingoPassText;

    /// <summary>Sells the pass, and what is there in its place when the player has it.</summary>
    [Field] SceneObject activateButton, activeOn;

    /// <summary>
    /// A confirmation is on its way; another arrival in that time sends no second one.
    /// </summary>
    bool _confirms;

    /// <summary>The player has taken rewards.</summary>
    public event Action? onCollectComplete;

    /// <summary>
    /// The premium track. Null until StateActive is entered.
    /// </summary>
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
        // Owning the pass is read from the premium track's requirement: the player has the pass
        // when it can be met.
        bool isOwned = activeMilestone!.reqML.canAfford();
        (activateButton.Active, activeOn.Active) = (!isOwned, isOwned);
        _road.Refresh();
    }

    /// <summary>The next visit counts from here.</summary>
    async void Confirm()
    {
        // With 120 points and 80 confirmed the server is told; with 120 of both there is nothing
        // new to confirm.
        if (_confirms || Points.getInt("amount_confirmed") >= Points.getInt("amount"))
            return;
        _confirms = true;
        await new Server.PassConfirmPoints();
        _confirms = false;
    }

    /// <summary>Shows what the pass gives, and then what it costs.</summary>
    async Task Teach()
    {
        ZEMBTutorials.LogStep(Lesson.Key, Lesson.StepOpenEducation);
        tutorialDimHighlight.dim(Dark, blocksRaycasts: true);
        tutorialDimHighlight.dimAndHightlight(_road.Object, FirstLook, setCanvasLayerInstead: true);
        await new Sequence().Owner(this).AppendInterval(FirstLook);
        ZEMBTutorials.LogStep(Lesson.Key, Lesson.StepOpenPurchase);
        // The lesson ends before the shop opens, so it counts as done whatever the player does
        // there.
        ZEMBTutorials.TutorialEnd(Lesson.Key);
        // The button is off for a player who has the pass, and then the shop is left out.
        if (!IsClosed && activateButton.Active)
            await ModalShopItem.MakeBingoPassShop();
    }

    protected override void OnDestroy()
    {
        // Covers a window that goes away in the midst of the lesson.
        ZEMBTutorials.TutorialEnd(Lesson.Key, TutorialEnding.Left);
        base.OnDestroy();
    }

    /// <summary>What ended or began since the player was here last is told to the server first.</summary>
    sealed class StateLoading : MonoState<ModalBingoPass>
    {
        public override async void enter(Map? parameters = null)
        {
            ModalBingoPass modal = _m;
            modal.internalObjectContainer.Active = false;
            await BingoPass.Sync();
            // After the wait another state may be in charge or the window closed, and neither may
            // be overruled from here.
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
            // The road starts from the points confirmed at an earlier visit, so that it can show
            // what has come since. Confirm moves that mark up once the road has arrived.
            modal._road.Show(modal.activeMilestone, BingoPass.BasicMilestones!, Points.getInt("amount_confirmed"), static step => new Server.PassCompleteNextMilestone(step));
            modal.devBingoPassText.Object.Active = Game.Me!.isDev();
            modal.devBingoPassText.Value = $"{modal.activeMilestone.typeRow.getString("type_table")}\n{BingoPass.BasicMilestones!.typeRow.getString("type_table")}";
            modal.ShowPremium();
            modal.closeAt(BingoPass.PremiumPassEndTime, modal.timeLeftText);
            Game.WaitOneFrame(modal._road.ScrollToReached);
            using Held taps = modal.Hold(atMost: 10);
            // Taps stay held through either branch, up to the limit given above, and are free
            // again when this method ends.
            if (ZEMBTutorials.IsActive(Lesson.Key))
                await modal.Teach();
            else
            {
                ZEMBTutorials.TutorialEnd(Lesson.Key, TutorialEnding.Known);
                await RollCallLocation.Fire(Constants.RollCallLocations.BingoPass);
            }
            // A pass may have been bought in the meantime, so buttons and road are set once more.
            if (!modal.IsClosed)
                modal.ShowPremium();
        }
    }
}
