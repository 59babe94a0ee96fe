/*
 * Writes a pass step's number into its texts and puts the view into the passed or the future
 * state; setMilestone has to come before detectState, which reads the stored milestone.
 */
using PayoutsMilestone = Ridar.PayoutsMilestones.PayoutsMilestone;

namespace Ridar;

/// <summary>The number of a pass's step, and whether the player has reached it.</summary>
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
        string number = Helpers.Number(Seasons.NumberOfStep(_milestone));
        foreach (Text text in numberText)
            text.Value = number;
        // A claimed step counts as passed too, whatever claimable says by then.
        if (_milestone.claimable || _milestone.claimed)
            toState<StatePassed>();
        else
            toState<StateFuture>();
    }

    sealed class StateFuture : MonoState;

    sealed class StatePassed : MonoState;
}
