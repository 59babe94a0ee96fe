using PayoutsMilestone = Ridar.PayoutsMilestones.PayoutsMilestone;

namespace Ridar;

/// <summary>The number of a pass's step. The last one counts on, since it comes again and again.</summary>
public sealed class VuzavoviBingoPassNumber : MonoVuzavovi
{
    [Field] List<Text> numberText;

    PayoutsMilestone _milestone = null!;

    public void setMilestone(PayoutsMilestone milestone)
    {
        _milestone = milestone;
        detectState();
    }

    public void detectState()
    {
        string number = Helpers.Number(Number(_milestone));
        foreach (Text text in numberText)
            text.Value = number;
        if (_milestone.claimable || _milestone.claimed)
            toState<StatePassed>();
        else
            toState<StateFuture>();
    }

    public static int Number(PayoutsMilestone milestone) =>
        milestone.number + (milestone.milestoneNext == null ? milestone.milestones.vexmorRow.getInt("final_reward_claims") : 0);

    sealed class StateFuture : MonoState;

    sealed class StatePassed : MonoState;
}
