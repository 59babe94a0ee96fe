/*
 * Keeps the bingo pass icon in one of four states, counts the rewards that can be claimed, and
 * prepares the bar's run after a round. detectState asks for the lock, then BingoPass.IsReady,
 * then claimReady, and the first that decides picks the state. StateLoading syncs the pass and
 * marks the state dirty once it is ready. setUpProgressCached takes the start of the run from
 * cached balances and its end from the live premium track; increaseCountAmount relies on the
 * _payoutIndex set there.
 */
namespace Ridar;

/// <summary>The way to the bingo pass: how long it runs, and how many rewards wait there. After a round its points fill the bar to the next step.</summary>
public sealed class SharedBingoPassIcon : SharedFeatureIconProgress
{
    [Field] SceneObject _content, _timeRemainingArea;
    [Field] Countdown _activeTimerText;
    [Field] SceneObject _readyAlert;

    static VexmorRow Points => Game.Me!.getRowSet("currencies").getOrCreate(Constants.Currencies.BingoPassPoints);

    public override SceneObject? alert => _readyAlert;

    protected override string LockedText => "You need level {0} for the bingo pass.";

    /// <summary>The steps that give everybody something, and those of who has bought the pass.</summary>
    public override int increaseCountAmount =>
        (BingoPass.BasicMilestones is { } basic && BingoPass.PremiumMilestones is { } premium && _payoutIndex < premium.milestones.Count &&
            basic.milestones.Any(milestone => milestone.target == premium.milestones[_payoutIndex].target) ? 1 : 0) + (Game.Me!.hasPass ? 1 : 0);

    /// <summary>
    /// A track that isn't there gives null, which counts as nothing to claim.
    /// </summary>
    public bool claimReady => BingoPass.PremiumMilestones?.claimable == true || BingoPass.BasicMilestones?.claimable == true;

    public override bool hasUpdate() => base.hasUpdate() && !isIconLocked() && BingoPass.IsRunning;

    public override void tapOpenModal() => ModalBingoPass.Make(modal => modal.onCollectComplete += setStateDirty);

    protected override void OnCreate()
    {
        base.OnCreate();
        Follow(Game.Me!.getRowSet("currencies")); // a step can be bought
        setStateDirty();
        setUpProgressCached();
    }

    public override void detectState()
    {
        _content.Active = !isIconLocked();
        _timeRemainingArea.Active = BingoPass.IsRunning;
        updateBalanceCount();
        if (isIconLocked())
            toState<StateLocked>();
        else if (!BingoPass.IsReady)
        {
            if (state is not StateLoading) // which asks the server once
                toState<StateLoading>();
        }
        else
        {
            _activeTimerText.countTo(BingoPass.PremiumPassEndTime, setStateDirty);
            toState(claimReady ? typeof(StateCollectReady) : typeof(StateActive));
        }
    }

    public override void updateBalanceCount()
    {
        // Without both tracks the number shown before stays as it is.
        if (isBehind || BingoPass.PremiumMilestones is not { } premium || BingoPass.BasicMilestones is not { } basic)
            return;
        premium.updateMilestoneTargets();
        basic.updateMilestoneTargets();
        int count = BingoPass.IsReady ? Helpers.CountClaimableMilestones(basic, requiresPass: false) + Helpers.CountClaimableMilestones(premium, requiresPass: true) : 0;
        setBalanceCountText(count);
    }

    public override void setUpProgressCached()
    {
        cacheLoadData();
        // The pattern also matches when next is null, so a track with no step ahead still goes on;
        // only missing balances or a missing pass end it here.
        if (_loadData?.playerBalance is not { } balances || BingoPass.PremiumMilestones is not { nextApproachingMilestone: var next } premium)
            return;
        PassBalances before = balances.Of<PassBalances>();
        // What came since the balances were cached: 130 points now and 100 then leave 30.
        _unconfirmedPoints = Points.getInt("amount") - before.passCurrency;
        if (!before.hasNextPassMilestone || !hasUpdate())
        {
            // No run will follow, so no points may stay behind as unconfirmed.
            _unconfirmedPoints = 0;
            return;
        }
        _payoutIndex = before.passIndex;
        _progressFill!.Filled = before.passProgress;
        _progressTextTween!.setValue((int)(before.passProgress * 100), PolishingTextTween.AnimationMode.Never);
        setBalanceCountText(before.passMilestoneClaimableCount);
        (_startPercent, _startLevel, _startProgressAmount) = (before.passProgress, before.passIndex, (int)(before.passProgress * 100));
        // With no step ahead the bar ends full on the last step: of 30 steps that is index 29, at
        // 1.
        _reachedFinal = next == null;
        (_endPercent, _endLevel) = next == null ? (1, premium.milestones.Count - 1) : (next.progressPercent, next.index);
        // Cut to a whole percent and capped: 0.457 gives 45, and 1.2 gives 100.
        _endProgressAmount = (int)Math.Min(_endPercent * 100, 100);
        openTrayIfAble();
    }

    public override Sequence animateProgressSetUp() => animateProgress(static () => _ = new Server.PassConfirmPoints()); // the pass itself needn't count them again

    /// <summary>No pass runs, or it is time for another one.</summary>
    sealed class StateLoading : MonoState<SharedBingoPassIcon>
    {
        public override async void enter(Map? parameters = null)
        {
            await BingoPass.Sync();
            // The icon may have left this state during the sync. If no pass is ready, nothing is
            // marked, so the sync doesn't set off another one.
            if (!exited && BingoPass.IsReady)
                _m.setStateDirty();
        }
    }

    sealed class StateLocked : MonoState;

    sealed class StateActive : MonoState;

    sealed class StateCollectReady : MonoState;
}
