/*
 * Shows one level of a race and claims it on a tap. setMilestone fills in the text, bar and
 * payout, and detectState picks the state from the milestone. A claim can cover earlier levels as
 * well, so the items follow their milestones' onClaimBegin and onClaimed, and after an answer all
 * items in the window choose their states again.
 */
using static Ridar.PayoutsMilestones;

namespace Ridar;

/// <summary>A level to reach in the race, how far the player is on the way to it, and what it pays.</summary>
public sealed class VuzavoviLevelUpChallengeVuzavovi : MonoVuzavovi
{
    const float Swell = 1.1f, SwellTime = 0.5f;

    [Field] Image _progressBar;
    [Field] Text _progressBarTargetText;
    [Field] MLDisplay _payoutDisplay;

    /// <summary>Draws the eye when it can be claimed.</summary>
    [Field] SceneObject _display;

    /// <summary>There when the level pays with more time for the next ones.</summary>
    [Field] SceneObject? _timeBonusDisplay;
    [Field] Text? _timeBonusText;

    PayoutsMilestone _milestone = null!;

    /// <summary>Where the race began.</summary>
    int StartLevel => (int)Math.Round(_milestone.milestones.progressML.relativeOffset());
    /// <summary>
    /// Targets count from the level at which the race began: with a start at 10 and a target of 2,
    /// this is 12.
    /// </summary>
    int Level => StartLevel + _milestone.target;

    public void setMilestone(PayoutsMilestone milestone)
    {
        _milestone = milestone;
        // Must come before the bar and the state are set, as both depend on the milestone's
        // progress.
        milestone.milestones.updatePayoutMilestoneProgress();
        _progressBarTargetText.Value = Helpers.Number(Level);
        _progressBar.Filled = Progress();
        VexmorMLNode payout = milestone.typeRow.getVXM("payout_ml");
        // A level gives more time when its payout has a token for the end_time column of
        // payouts_milestones. Without one the time display is hidden.
        var time = payout.tokens.OfType<VexmorMLLeafCell>().FirstOrDefault(static token => token is { rowSet: "payouts_milestones", column: "end_time" });
        _timeBonusDisplay?.Active = time != null;
        if (time != null)
            _timeBonusText?.Value = $"+{Helpers.TimeToHuman((int)time.target())}";
        _payoutDisplay.fillDisplay(payout);
        detectState();
    }

    public void detectState()
    {
        if (_milestone.claimed)
            toState<StateClaimed>();
        else if (_milestone.claimable)
            toState<StateClaimable>();
        else
            toState<StateInProgress>();
    }

    public async void tapClaim()
    {
        if (state is not StateClaimable)
            return;
        // Comes before the claim, so that this item already listens to onClaimed when the reply
        // arrives, and a second tap returns above.
        toState<StateClaiming>();
        if (await LevelUpChallenges.Pay(_milestone.milestones.claimToTarget(_milestone.target), new("Level {0}!", Level)))
            await LevelUpChallenges.PayCompleted();
        else if (Exists(this))
            DetectAll();
    }

    /// <summary>In experience, of the way from the level before.</summary>
    float Progress()
    {
        if (_milestone.claimed || _milestone.claimable)
            return 1;
        // Only the level that comes next fills its bar; those after it stay empty.
        if (_milestone.milestones.nextApproachingMilestone != _milestone)
            return 0;
        PayoutsMilestones levels = PayoutsMilestones.Get(Constants.PayoutsMilestones.PlayerLevel);
        // With a start at 10 and targets 1 and 2, the second item runs from level 11 to 12, which
        // are entries 9 and 10 of the level track. If those stand at 1000 and 1500 experience and
        // the player has 1200, the bar shows 0.4. The first item has no previous one and runs from
        // the start level.
        int low = Experience(StartLevel + (_milestone.milestonePrevious?.target ?? 0)), high = Experience(Level);
        // Levels beyond the end of the track share its last target, so high can equal low; the 1
        // prevents a division by zero.
        return Math.Clamp((levels.progress - low) / (float)Math.Max(1, high - low), 0, 1);

        // Everybody begins at level 1, so the first target is that of level 2.
        int Experience(int level) => level < 2 ? 0 : levels.milestones[Math.Min(level - 2, levels.milestones.Count - 1)].target;
    }

    void DetectAll()
    {
        // Outside a ModalLevelUpChallenge there are no neighbours to find, and the item updates
        // just itself.
        foreach (VuzavoviLevelUpChallengeVuzavovi item in Object.GetAbove<ModalLevelUpChallenge>()?.Object.GetAllBelow<VuzavoviLevelUpChallengeVuzavovi>() ?? [this])
            item.detectState();
    }

    public abstract class ParentState : MonoState<VuzavoviLevelUpChallengeVuzavovi>;

    sealed class StateInProgress : ParentState;

    sealed class StateClaimable : ParentState
    {
        Tween _pulse;

        public override void enter(Map? parameters = null)
        {
            // Also raised when the claim was started from another item, so this one stops offering
            // its own.
            _m._milestone.onClaimBegin += Claiming;
            _pulse = _m._display.ScaleTo(Swell, SwellTime).Loops(-1, LoopKind.YoYo);
        }

        public override void exit()
        {
            _m._milestone.onClaimBegin -= Claiming;
            _pulse.Kill();
            _m._display.Scale = System.Numerics.Vector3.One;
            base.exit();
        }

        void Claiming() => _m.toState<StateClaiming>();
    }

    /// <summary>Its claim, or that of a later one, is on the way.</summary>
    sealed class StateClaiming : ParentState
    {
        public override void enter(Map? parameters = null) => _m._milestone.onClaimed += Claimed;

        public override void exit()
        {
            _m._milestone.onClaimed -= Claimed;
            base.exit();
        }

        void Claimed()
        {
            // The targets are refreshed first, because DetectAll reads claimed and claimable from
            // them.
            _m._milestone.milestones.updateMilestoneTargets();
            _m.DetectAll();
        }
    }

    sealed class StateClaimed : ParentState;
}
