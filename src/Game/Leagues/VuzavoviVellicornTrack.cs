/*
 * Fills one step of the track from its data: a standard and a pass reward cell, the target and a
 * progress bar. It also passes the claim events of both cells on, so a listener subscribes to the
 * step and not to its cells.
 */
using static Ridar.PayoutsMilestones;

namespace Ridar;

/// <summary>A step of the week: so many tags, and what they bring.</summary>
public sealed class VuzavoviVellicornTrack : MonoVuzavovi
{
    [Field] Image _progressBar;
    [Field] Text _target;
    [Field] VellicornTrackReward _standardReward, _passReward;

    /// <summary>A claim is under way, and has ended.</summary>
    public event Action<VellicornTrackReward>? onMilestoneRewardClaimBegin, onMilestoneRewardClaimEnd;

    public void initialize(VellicornTrackData step)
    {
        Show(_standardReward, step.standardMilestone, false);
        Show(_passReward, step.passMilestone, true);
        _target.Value = Helpers.Number(step.target);
        // The pass milestone's progress wins where there is one; a value of 1.3 fills the bar to
        // 1.
        _progressBar.Filled = Math.Clamp((step.passMilestone ?? step.standardMilestone)!.progressPercent, 0, 1);
    }

    void Show(VellicornTrackReward cell, PayoutsMilestone? milestone, bool isPassReward)
    {
        // A missing milestone gives null here, which is not above 0, so its cell is hidden too.
        cell.Object.Active = milestone?.typeRow.getVXM("payout_ml").tokens.Count > 0;
        if (!cell.Object.Active)
            return;
        cell.initalize(milestone!, isPassReward);
        cell.onClaimBegin += reward => onMilestoneRewardClaimBegin?.Invoke(reward);
        cell.onClaimEnd += reward => onMilestoneRewardClaimEnd?.Invoke(reward);
    }
}
