/*
 * Shows a single milestone as a card with its target, prize and, while there is time, the fast
 * bonus. setMilestone does the filling and then picks one of three states: complete, incomplete
 * for the one the player is working on, or future. The states make the last changes to what
 * setMilestone has drawn, so they must be entered at its end.
 */
namespace Ridar;

/// <summary>One milestone with its prize, and what comes on top for who is there in time.</summary>
public sealed class VuzavoviPregameMilestones : MonoVuzavovi
{
    [Field] SharedProgressBar _progressFill;
    [Field] Text _targetText;
    [Field] MLDisplay _prize, _prizeFast;
    [Field] Countdown _fastTimerText;
    [Field] SceneObject _prizeFastArea;

    public PayoutsMilestones.PayoutsMilestone Milestone { get; private set; } = null!;

    public void setMilestone(PayoutsMilestones.PayoutsMilestone milestone)
    {
        Milestone = milestone;
        _progressFill.fillAmount = milestone.progressPercent;
        _targetText.Value = Helpers.Number(milestone.target);
        _prize.fillDisplay(PregameMilestone.Payout(RuleWorld.Instance, milestone.typeRow));
        // The first milestone has no previous one, and null != false holds, so it is next until
        // claimed. Later ones need a claimed predecessor.
        bool isNext = !milestone.claimed && milestone.milestonePrevious?.claimed != false;
        if (isNext)
            _progressFill.setText(milestone.progressTextNotRelativeClamped);
        VexmorMLNode fast = PregameMilestone.FastPayout(RuleWorld.Instance, milestone.typeRow);
        _prizeFastArea.Active = isNext && fast.tokens.Count > 0 && FastTimeLeft() > 0;
        if (_prizeFastArea.Active)
        {
            _prizeFast.fillDisplay(fast);
            // The end is given as a function, so it can be worked out anew from the track; when
            // the count is over, the bonus area hides itself.
            _fastTimerText.countTo(() => ServerTime.Now + FastTimeLeft(), () => _prizeFastArea.Active = false);
        }
        if (milestone.claimed)
            toState<StateComplete>();
        else if (isNext)
            toState<StateIncomplete>();
        else
            toState<StateFuture>();

        int FastTimeLeft() => PregameMilestone.FastTimeLeft(RuleWorld.Instance, milestone.typeRow, milestone.milestones.vexmorRow);
    }

    sealed class StateComplete : MonoState<VuzavoviPregameMilestones>
    {
        public override void enter(Map? parameters = null)
        {
            foreach (SceneObject paid in _m._prize.chicklets)
                paid.Get<VuzavoviMLToken>()!.disableAmountText();
        }
    }

    sealed class StateIncomplete : MonoState<VuzavoviPregameMilestones>;

    sealed class StateFuture : MonoState<VuzavoviPregameMilestones>
    {
        /// <summary>
        /// Overrides the progress set before, so that a milestone whose turn has not come shows an
        /// empty bar.
        /// </summary>
        public override void enter(Map? parameters = null) => _m._progressFill.fillAmount = 0;
    }
}
