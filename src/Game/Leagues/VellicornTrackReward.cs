/*
 * Shows one reward of a league's track and lets the player claim it. determineState picks the look
 * from the milestone and the pass; a tap on a claimable reward sends the claim, and
 * handleMilestoneClaimed deals with the reply. The flip to claimed hangs on the milestone's
 * onClaimed event instead, so a reward also turns when it is claimed through another one.
 * onClaimBegin and onClaimEnd enclose a claim for listeners that block taps.
 */
using static Ridar.PayoutsMilestones;

namespace Ridar;

/// <summary>What a step of the week gives. A tap takes it, and all that is due before it on the same track.</summary>
public sealed class VellicornTrackReward : MonoStateMachine
{
    const float GrowTime = 0.5f, FlipTime = 0.5f;

    [Field] MLDisplay _payoutDisplay;
    [Field] float _growScale = 1.05f;
    [Field] Particles? _claimParticles;
    [Field] Sound? _claimSound;

    bool _isPassReward;

    public event Action<VellicornTrackReward>? onClaimBegin, onClaimEnd;

    public PayoutsMilestone milestone { get; private set; } = null!;

    /// <summary>
    /// Call it once per instance: OnDestroy unsubscribes only from the milestone set last.
    /// </summary>
    public void initalize(PayoutsMilestone milestone, bool isPassReward)
    {
        (this.milestone, _isPassReward) = (milestone, isPassReward);
        _payoutDisplay.fillDisplay(PayoutOf(milestone));
        milestone.onClaimed += ShowClaimed;
        determineState();
    }

    public static VexmorMLNode PayoutOf(PayoutsMilestone milestone) => milestone.typeRow.getVXM("payout_ml", Helpers.GetEconomyMultiplier("tourney_milestones_multiplier"));

    /// <summary>All that a week of that league gives everybody, the most impressive first.</summary>
    /// <param name="shows">Asked of the first thing of each reward; without it all of them count.</param>
    public static VexmorMLNode AllOf(VellicornLeagueContentData league, Predicate<VexmorML>? shows = null)
    {
        VexmorMLNode all = VexmorML.Make("[]"), sorted = VexmorML.Make("[]");
        // A payout without tokens is skipped. The predicate sees only the first token, but its
        // answer decides on the whole payout.
        foreach (PayoutsMilestone milestone in league.standardMilestones?.milestones ?? [])
            if (PayoutOf(milestone) is { tokens: [var first, ..] } payout && shows?.Invoke(first) != false)
                all.merge(payout);
        // Sorted only after merging, because the order is to hold for the rewards of all steps
        // together.
        foreach (VexmorML token in all.tokens.Order(Comparer<VexmorML>.Create(Helpers.comparePriority)))
            sorted.merge(token);
        return sorted;
    }

    /// <summary>A pass that has ended has paid what was reached with it.</summary>
    public void determineState() => toState(milestone.claimed ? typeof(StateClaimed)
        : _isPassReward && !Game.Me!.hasPass ? typeof(StateLocked) : milestone.claimable ? typeof(StateClaimable) : typeof(StateActive));

    public async void handleClaimButtonTapped()
    {
        // With the pass on offer, the modal above is told to update once the offer returns;
        // otherwise a tooltip says where the reward comes from.
        if (state is StateLocked)
        {
            if (BingoPass.CanBeOffered)
            {
                await BingoPass.Offer();
                Object.GetAbove<ModalVellicorn>()?.updatePremiumActiveStatus();
            }
            else
                TooltipFactory.CreateTooltipText(new StringLocalized("Comes with the bingo pass").value, Object);
            return;
        }
        // With a target of 100 and a progress of 60 the tooltip says 40 more.
        if (state is StateActive)
            TooltipFactory.CreateTooltipText(new StringLocalized("{0} more to go!", Helpers.Number(milestone.target - milestone.milestones.progress)).value, Object);
        if (state is not StateClaimable)
            return;
        // Left before the request goes out, so a second tap meets StateClaiming and does nothing.
        toState<StateClaiming>();
        onClaimBegin?.Invoke(this);
        _ = milestone.milestones.claimToTarget(milestone.target, null, handleMilestoneClaimed);
    }

    void handleMilestoneClaimed(ServerRequest reply)
    {
        // onClaimEnd is raised on both paths, after the payout animation or at once on a refusal;
        // without it the track would go on ignoring taps.
        if (!ModalMessage.TellsRefusal(reply))
            Helpers.AnimatePayout(Helpers.ServerRequestPayout(reply), from: Exists(this) ? Object : null, onComplete: () => onClaimEnd?.Invoke(this));
        else
            onClaimEnd?.Invoke(this);
        // A failed claim raises no flip, so the state is worked out anew to leave StateClaiming.
        if (Exists(this) && !reply.wasSuccessful)
            determineState();
    }

    /// <summary>
    /// Narrows to nothing in 0.25 seconds, changes the state while the reward can't be seen, and
    /// widens again in another 0.25.
    /// </summary>
    public Sequence animateClaim() => new Sequence().Owner(this).Append(() => _claimParticles?.Restart()).AppendSound(_claimSound)
        .Append(Object.ScaleXTo(0, FlipTime / 2)).Append(() => toState<StateClaimed>()).Append(Object.ScaleXTo(1, FlipTime / 2));

    void ShowClaimed()
    {
        if (Exists(this) && Object.IsLive)
            _ = animateClaim();
    }

    protected override void OnDestroy()
    {
        // The milestone is null if initalize was never called.
        if (milestone != null)
            milestone.onClaimed -= ShowClaimed;
        Tweens.Kill(this);
        base.OnDestroy();
    }

    sealed class StateLocked : MonoState;
    sealed class StateActive : MonoState;
    sealed class StateClaiming : MonoState;
    sealed class StateClaimed : MonoState;

    sealed class StateClaimable : MonoState<VellicornTrackReward>
    {
        Tween _pulse;

        public override void enter(Map? parameters = null) => _pulse = _m.Object.ScaleTo(_m._growScale, GrowTime).Ease(Ease.InOutSine).Loops(-1, LoopKind.YoYo).Owner(_m);

        public override void exit()
        {
            _pulse.Kill();
            // The killed pulse may stop anywhere between 1 and _growScale, so the size is put
            // back.
            _m.Object.Scale = new(1);
            base.exit();
        }
    }
}
