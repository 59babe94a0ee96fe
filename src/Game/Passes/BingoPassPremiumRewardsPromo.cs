using PayoutsMilestone = Ridar.PayoutsMilestones.PayoutsMilestone;

namespace Ridar;

/// <summary>
/// Stands beside rewards of the pass that everybody gets: what the player has reached on its other track, and the way to have that, too.
/// What is bought here flies along with the rest.
/// </summary>
public sealed class BingoPassPremiumRewardsPromo : MonoStateMachine
{
    public const string Window = "modal_items_received_bingo_pass";
    const float ButtonsTime = 0.25f, FadeTime = 0.5f;

    [Field] ModalItemsReceived modalItemsReceived;

    /// <summary>What sells the pass.</summary>
    [Field] List<SceneObject> disabledIfPassClaimed = [];

    /// <summary>What goes when all has landed.</summary>
    [Field] List<Group> fadeWhenRewardsClaimed = [];
    [Field] MLDisplay availableRewardsDisplay;

    /// <summary>Takes the rewards, and waits while the player buys.</summary>
    [Field] Button claimButton;
    [Field] Group buttonsGroup;

    static PayoutsMilestones Track => BingoPass.PremiumMilestones!;

    static IEnumerable<PayoutsMilestone> Reached => Track.milestones.SkipWhile(static milestone => milestone.claimed).TakeWhile(static milestone => milestone.claimable);

    /// <summary>There is something to offer.</summary>
    public static bool IsDue => BingoPass.IsRunning && !Track.reqML.canAfford() && Reached.Any();

    protected override void OnCreate()
    {
        base.OnCreate();
        VexmorMLNode all = VexmorML.Make("[]");
        foreach (PayoutsMilestone milestone in Reached)
            all.merge(MilestonePayout.Of(RuleWorld.Instance, Track.typeRow.id, milestone.typeRow));
        availableRewardsDisplay.fillDisplay(all);
        modalItemsReceived.onClaimStart += HideButtons;
        modalItemsReceived.onClaimComplete += Fade;
        Detect();
    }

    public async void tapBuyPass()
    {
        if (state is not StateLocked || !claimButton.Interactable)
            return;
        claimButton.Interactable = false;
        await ModalShopItem.MakeBingoPassShop();
        if (Exists(this))
            Detect();
    }

    void Detect()
    {
        bool isOwned = Track.reqML.canAfford();
        foreach (SceneObject o in disabledIfPassClaimed)
            o.Active = !isOwned;
        toState(!isOwned ? typeof(StateLocked) : Track.claimable ? typeof(StateLoading) : typeof(StateClaimed));
    }

    void HideButtons()
    {
        buttonsGroup.TakesTaps = false;
        buttonsGroup.FadeTo(0, ButtonsTime);
    }

    void Fade()
    {
        foreach (Group group in fadeWhenRewardsClaimed)
            group.FadeTo(0, FadeTime);
    }

    protected override void OnDestroy()
    {
        modalItemsReceived.onClaimStart -= HideButtons;
        modalItemsReceived.onClaimComplete -= Fade;
        base.OnDestroy();
    }

    sealed class StateLocked : MonoState<BingoPassPremiumRewardsPromo>
    {
        public override void enter(Map? parameters = null) => _m.claimButton.Interactable = true;
    }

    sealed class StateClaimed : MonoState<BingoPassPremiumRewardsPromo>
    {
        public override void enter(Map? parameters = null) => _m.claimButton.Interactable = true;
    }

    /// <summary>The player has the pass now, and gets what they had reached.</summary>
    sealed class StateLoading : MonoState<BingoPassPremiumRewardsPromo>
    {
        public override async void enter(Map? parameters = null)
        {
            BingoPassPremiumRewardsPromo promo = _m;
            promo.claimButton.Interactable = false;
            ServerRequest reply = await Track.claim();
            if (!Exists(promo))
                return;
            if (!ModalMessage.TellsRefusal(reply))
                promo.modalItemsReceived.add(Helpers.ServerRequestPayout(reply), promo.availableRewardsDisplay.chicklets.Select(static thing => thing.Get<VuzavoviMLToken>()!));
            promo.toState<StateClaimed>();
        }
    }
}
