/*
 * Shows one milestone in a list and lets the player claim it. The dispatcher passes a data source
 * to Show, which finds the track and milestone and subscribes Detect to the track's changes.
 * Detect then keeps the text and the state current, while tapClaim sends the claim, waits for the
 * answer and plays the payout.
 */
namespace Ridar;

/// <summary>One target of a ladder of rewards in a list that data fills. It is claimed with a tap, and all before it with it.</summary>
public sealed class RewardMilestoneStep : MonoStateMachine
{
    [Field] Text _targetText;
    [Field] MLDisplay _payoutDisplay;

    RewardMilestones? _track;
    Milestone _milestone = null!;
    bool _isBusy;

    public async void tapClaim()
    {
        // With target 100 and progress 80 the tooltip says 20. A locked step then leaves at the
        // check below, as it can't be claimed.
        if (state is StateLocked)
            TooltipFactory.CreateTooltipText(new StringLocalized("{0} more to go!", Helpers.Number(Target - _track!.currentProgress)).value, Object);
        // _isBusy stops a second tap from claiming again while the first request is still out.
        if (_isBusy || _track == null || !_milestone.isClaimable)
            return;
        _isBusy = true;
        ServerRequest? reply = null;
        using (Held.By(this, MonoShared.PauseUpdates()))
            await Await.Callback(done =>
            {
                // A result other than 1 ends the wait at once, leaving reply null, so no payout is
                // played. Otherwise the answer ends it.
                if (_milestone.claim(answer =>
                {
                    reply = answer;
                    done();
                }) != 1)
                    done();
            });
        _isBusy = false;
        // The step may have been destroyed during the wait, so its display is passed on only if it
        // still exists.
        if (reply != null && !ModalMessage.TellsRefusal(reply))
            _ = Helpers.AnimatePayout(Helpers.ServerRequestPayout(reply), Exists(this) ? _payoutDisplay.Object : null);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        Get<TieInDispatcher>()!.register(Show);
    }

    void Show(TieInDataSource? source)
    {
        _track = RewardMilestones.GetRewardMilestones(source!.getInt("reward_milestone_id", 0));
        _milestone = _track.getMilestone(source.type!.id)!;
        _payoutDisplay.fillDisplay(_milestone.payout);
        _track.onProgressUpdated += Detect;
        _track.onLastClaimUpdated += Detect;
        Detect();
    }

    /// <summary>
    /// For a milestone that comes back this moves on with each claim; after the last one it falls
    /// back to the first target.
    /// </summary>
    int Target => _milestone.getNextTarget(RewardMilestones.BasedOn.LastClaimed) ?? _milestone.target;

    void Detect()
    {
        _targetText.Value = Helpers.Number(Target);
        _targetText.Object.Parent!.Active = !_milestone.isClaimable; // its button is there
        // Claimable is tested first. A returning milestone between two of its targets is locked,
        // not claimed, because claims remain.
        toState(_milestone.isClaimable ? typeof(StateClaimable) : _milestone.hasMadeAllClaims ? typeof(StateClaimed) : typeof(StateLocked));
    }

    protected override void OnDestroy()
    {
        // Without this the track would go on calling Detect on a destroyed step.
        _track?.onProgressUpdated -= Detect;
        _track?.onLastClaimUpdated -= Detect;
        base.OnDestroy();
    }

    sealed class StateClaimable : MonoState<RewardMilestoneStep>;
    sealed class StateClaimed : MonoState<RewardMilestoneStep>;
    sealed class StateLocked : MonoState<RewardMilestoneStep>;
}
