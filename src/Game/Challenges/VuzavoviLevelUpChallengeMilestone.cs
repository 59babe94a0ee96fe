/*
 * Shows one milestone of the track for completed races as claimed or unclaimed. setMilestone
 * stores the milestone with its track, subscribes to the track's row and chooses the state at
 * once; later changes of the row choose it again, until OnDestroy unsubscribes.
 */
using static Ridar.PayoutsMilestones;

namespace Ridar;

/// <summary>A completed race, or one that is still to come. A tap tells what it pays.</summary>
public sealed class VuzavoviLevelUpChallengeMilestone : MonoVuzavovi
{
    PayoutsMilestone _milestone = null!;
    PayoutsMilestones? _currentChallengeMilestones;

    public void setMilestone(PayoutsMilestone milestone, PayoutsMilestones challengeMilestones)
    {
        (_milestone, _currentChallengeMilestones) = (milestone, challengeMilestones);
        // ModalLevelUpChallenge starts the claim for completed races without waiting for it, so a
        // milestone can become claimed after it is shown here.
        challengeMilestones.vexmorRow.OnFrameAfterChange += onChallengeMilestoneChange;
        detectState();
    }

    public void detectState()
    {
        if (_milestone.claimed)
            toState<StateClaimed>();
        else
            toState<StateUnclaimed>();
    }

    public void tapDisplayRewards() => TooltipFactory.CreateTooltipML(_milestone.typeRow.getVXM("payout_ml"), Object, TooltipBase.Orientation.North);

    void onChallengeMilestoneChange(VexmorRow row) => detectState();

    protected override void OnDestroy()
    {
        // Null when setMilestone was not called, in which case there is no handler to remove.
        if (_currentChallengeMilestones != null)
            _currentChallengeMilestones.vexmorRow.OnFrameAfterChange -= onChallengeMilestoneChange;
        base.OnDestroy();
    }

    sealed class StateUnclaimed : MonoState<VuzavoviLevelUpChallengeMilestone>;

    sealed class StateClaimed : MonoState<VuzavoviLevelUpChallengeMilestone>;
}
