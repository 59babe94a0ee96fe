/*
 * Shows the weekly track as bars and plays what a claim on it pays. A tap runs CollectReady, which
 * notes the bars in _ready and pauses the window; then either ShowPayout flies their rewards off
 * and resumes, or Refused just resumes. One list belongs to one filling of the tray, the other to
 * one claim, so each is emptied before it is filled.
 */
namespace Ridar;

// The rewards of the week. A claim takes all that are due before it along.
public sealed partial class ModalPlayerMissions
{
    [Field] SceneObject _atobBurstParent;

    readonly List<VuzavoviPayoutsMilestonesBar> _milestones = [], _ready = [];

    void FillMilestones()
    {
        _milestoneTray.clear();
        _milestones.Clear();
        _milestones.AddRange(_milestoneTray.fillWith<VuzavoviPayoutsMilestonesBar, PayoutsMilestones.PayoutsMilestone>(
            PlayerMissions.WeeklyMissionsPayoutMilestone.milestones.Reverse(), (bar, milestone) =>
            {
                bar.setMilestone(milestone);
                bar.setAtoBParent(_atobBurstParent, InventoryBar.GetInstance());
                bar.OnTap += CollectReady;
                bar.OnAnimatePayout += ShowPayout;
                bar.OnRefused += Refused;
            }));
        // Made from the highest down, as the tray shows them, then turned round: CollectReady
        // needs the lowest first.
        _milestones.Reverse();
    }

    void UpdateMilestones()
    {
        foreach (VuzavoviPayoutsMilestonesBar bar in _milestones)
        {
            bar.updateProgress();
            bar.detectState(true);
        }
    }

    void Refused(VuzavoviPayoutsMilestonesBar bar) => Resume();

    void CollectReady(VuzavoviPayoutsMilestonesBar tapped)
    {
        _ready.Clear();
        // With bars for 10, 20 and 30, where 10 is claimed already, a tap on 30 leaves 20 and 30.
        _ready.AddRange(_milestones.TakeWhile(bar => bar != tapped).Append(tapped).Where(static bar => bar.milestone.claimable));
        Pause();
    }

    void ShowPayout(VuzavoviPayoutsMilestonesBar claimed)
    {
        VexmorMLNode paid = VexmorML.Make("[]"), highlights = VexmorML.Make("[]");
        Sequence flights = new Sequence().Owner(this);
        foreach (VuzavoviPayoutsMilestonesBar bar in _ready)
        {
            paid.merge(VexmorML.Make(bar.milestone.typeRow.getString("payout_ml")));
            flights.Append(bar.animateToInventory);
        }
        // Input comes back after the last flight, before the highlights open.
        flights.Append(() =>
        {
            Resume();
            if (Helpers.filterHighlightPayouts(paid, highlights))
                ModalItemsReceived.Make(highlights);
        });
    }
}
