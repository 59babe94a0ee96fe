namespace Ridar;

/// <summary>Stands in a window that sells the bingo pass: until when it runs, and what it gives on the way. What the player has reached already comes first.</summary>
public sealed class BingoPassShop : Component
{
    const string Waiting = "All this waits for you already:", Coming = "All this waits on the way:";

    [Field] ModalShopItem modal;
    [Field] MLDisplay allRewardsMLDisplay;
    [Field] Text _title;

    protected override void Start()
    {
        modal.setEndTime(BingoPass.PremiumPassEndTime, modal.close);
        if (BingoPass.PremiumMilestones is not { } premium)
            return;
        premium.updateMilestoneTargets();
        VexmorMLNode reached = Sum(premium.milestones.Where(static milestone => milestone.claimable));
        bool isReached = reached.tokens.Count > 0;
        _title.Value = new StringLocalized(isReached ? Waiting : Coming).value;
        allRewardsMLDisplay.fillDisplay(isReached ? reached : Sum(premium.milestones));
    }

    /// <summary>What these steps of a pass give together.</summary>
    public static VexmorMLNode Sum(IEnumerable<PayoutsMilestones.PayoutsMilestone> milestones)
    {
        VexmorMLNode all = VexmorML.Make("[]");
        foreach (PayoutsMilestones.PayoutsMilestone milestone in milestones)
            all.merge(MilestonePayout.Of(RuleWorld.Instance, milestone.milestones.typeRow.id, milestone.typeRow));
        return all;
    }
}
