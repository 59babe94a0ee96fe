/*
 * Shows one milestone's target and reward, and lets the reward rise away once it is claimed. The
 * state set by updateState remembers what was last shown, while the milestone tells what is true
 * now. Where the two differ, isNewlyClaimed holds until updateState runs again. initialize has to
 * come first, as the rest reads the milestone.
 */
namespace Ridar;

/// <summary>One prize of the track, with the number of shots that it takes.</summary>
public sealed class VuzavoviLuckyShotMilestone : MonoVuzavovi
{
    [Field] Text _milestoneTargetText;
    [Field] VuzavoviMLToken _rewardDisplay;

    /// <summary>Lights the one that is next.</summary>
    [Field] SceneObject _rewardArea;
    [Field] SceneObject _rewardRect;
    [Field] Group _rewardCanvasGroup;
    [Field] float _rewardOneUpTweenMagnitude = 100, _rewardOneUpTweenDuration = 0.5f, _rewardOneUpFadeDuration = 0.25f;

    public PayoutsMilestones.PayoutsMilestone milestone { get; private set; } = null!;

    public void initialize(PayoutsMilestones.PayoutsMilestone milestone)
    {
        this.milestone = milestone;
        _milestoneTargetText.Value = Helpers.Number(milestone.target);
        if (Helpers.ParseExpirableTokens(milestone.typeRow.getVXM("payout_ml")).tokens is [VexmorMLLeaf first, ..])
            _rewardDisplay.setToken(first);
        // A prize claimed earlier is invisible from the start and doesn't rise again.
        _rewardCanvasGroup.Alpha = milestone.claimed ? 0 : 1;
        updateState();
    }

    public void updateState()
    {
        _rewardArea.Active = milestone.milestones.nextApproachingMilestone == milestone;
        toState(milestone.claimed ? typeof(StateClaimed) : typeof(StateUnclaimed));
    }

    /// <summary>
    /// Unclaimed at initialize and claimed since gives true; claimed already at initialize gives
    /// false.
    /// </summary>
    public bool isNewlyClaimed => state is StateUnclaimed && milestone.claimed;

    /// <summary>The prize rises and fades, if it was claimed since the last look.</summary>
    public Sequence tryPlayClaimedAnimation()
    {
        var sequence = new Sequence().Owner(this);
        if (!isNewlyClaimed)
            return sequence;
        // With the defaults it rises for 0.5 seconds and fades from 0.25 to 0.5, so both end
        // together. The state changes at 0.25, after which a second call returns an empty
        // sequence.
        return sequence.Append(_rewardRect.OffsetYTo(_rewardOneUpTweenMagnitude, _rewardOneUpTweenDuration))
            .Insert(_rewardOneUpTweenDuration - _rewardOneUpFadeDuration, _rewardCanvasGroup.FadeTo(0, _rewardOneUpFadeDuration))
            .Insert(_rewardOneUpTweenDuration / 2, updateState);
    }

    sealed class StateClaimed : MonoState;

    sealed class StateUnclaimed : MonoState;
}
