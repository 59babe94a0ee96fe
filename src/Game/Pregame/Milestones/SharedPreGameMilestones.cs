/*
 * Counts what was collected toward the next milestone, and plays the claim of prizes that were
 * reached. initialize must come first, since it binds the track and the row of the collected
 * currency. The widget then rests in StateIdle, or in StateLoading while the event has no time
 * left. startConfirmAnimation leads through StateWaiting, which claims from the server,
 * StateConfirming, which shows the gain, and StateClaiming, which fills and pays; Finish returns
 * to StateIdle and runs the callback. The states share the widget's fields through _m and check
 * exited after their awaits, as they may have been left meanwhile.
 */
using static Ridar.PayoutsMilestones;

namespace Ridar;

/// <summary>
/// The track of prizes for what is collected on the cards. What rounds have brought since the player was last here hops into the
/// bar, which fills, pays and begins anew for the next prize. Prizes pay more to those who come to them in time.
/// </summary>
public sealed class SharedPreGameMilestones : MonoStateMachine
{
    const float PopTime = 0.25f, DoublerPulse = 1.1f;

    [Field] Text _progressBarText;
    [Field] SharedProgressBar _progressFill;
    [Field] MLDisplay _fixedPrize;

    /// <summary>What comes on top for the quick, and for how long.</summary>
    [Field] SceneObject _fastBonusContainer;
    [Field] MLDisplay _timedPrize;
    [Field] Text _fastTimeLeft, _eventTimeLeft;

    /// <summary>What is collected lands there, and bubbles hang on it.</summary>
    [Field] SceneObject _confirmerTarget;
    [Field] SceneObject _confirmerParent;

    /// <summary>There while everything counts twice.</summary>
    [Field] SceneObject _doublerIcon;
    [Field] Sound _confirmerSfx, _milestonePrgoressSfx, _milestoneCompleteSfx, _unlockSfx, _toolTipSfx;
    [Field] Particles _completeParticles;
    [Field] AnimationSequenceSkeleton _unlockAnimation;
    [Field] PregameMilestoneLockController _lockController;
    [Field] float _confirmAnimationTime = 0.8f, _barFillTime = 0.5f, _newRewardAnimationTime = 0.5f, _fillWaitInterval = 0.25f;

    /// <summary>
    /// Null until initialize has run; OnDestroy checks for that.
    /// </summary>
    PayoutsMilestones _milestone = null!;
    /// <summary>
    /// The player's row of the track's currency. What lies between its amount and amount_confirmed
    /// is still to be shown.
    /// </summary>
    VexmorRow _collected = null!;
    Action? _afterAnimationTempCallback;

    /// <summary>The numbers on the screen wait.</summary>
    Held? _numbers;
    TickingTimer? _timeLeftTicker;
    int _featureUnlockId, _schedulerId;
    /// <summary>
    /// The number last written to the bar's text. Fill counts on from here, so every change of the
    /// text has to go through setProgressBarText.
    /// </summary>
    double _numerator;

    /// <summary>A claim begins, and was answered.</summary>
    public event Action? onMilestoneClaim, afterMilestoneClaim;

    /// <summary>
    /// Silences what goes through PlaySound. playUnlockAnimation calls SoundPlayer itself and is
    /// heard regardless.
    /// </summary>
    public bool playSoundEffects { private get; set; } = true;

    /// <summary>What was collected and not yet seen arriving.</summary>
    public int unconfirmedAmount => _collected.getInt("amount") - _collected.getInt("amount_confirmed");

    /// <summary>There is something to show.</summary>
    public bool isDue => state is StateIdle && _milestone.nextUnclaimedMilestone != null && (unconfirmedAmount != 0 || _milestone.claimable);

    VexmorRow Track => _milestone.vexmorRow;
    /// <summary>
    /// Zero or negative once the event is over; the states treat anything below 1 as ended.
    /// </summary>
    int TimeLeft => Track.getInt("end_time") - ServerTime.Now;

    public void initialize(int milestoneId, int featureUnlockId)
    {
        _featureUnlockId = featureUnlockId;
        _milestone = PayoutsMilestones.Get(milestoneId);
        _milestone.updatePayoutMilestoneProgress();
        // The track names its currency in the first token of progressML, which must therefore be a
        // leaf cell.
        _collected = Game.Me!.getRowSet("currencies").getOrCreate(((VexmorMLLeafCell)_milestone.progressML.tokens[0]).rowKey);
        // The tracker holds back what was not yet shown, so that the bar first stands where the
        // player last saw it.
        _milestone.tracker.setUnconfirmedProgress(unconfirmedAmount);
        // Remembered so that handleMilestoneRowUpdate can tell a new event from any other change
        // of the row.
        _schedulerId = Track.getInt("scheduler_id");
        Track.OnFrameAfterChange += handleMilestoneRowUpdate;
        _fastBonusContainer.Active = false;
        ShowDoubler();
        ShowLock();
        _timeLeftTicker = new(1, countdownTick);
        if (TimeLeft < 1)
            toState<StateLoading>();
        else
            toState<StateIdle>();
    }

    /// <summary>Shows what was collected, and pays what that has reached. Calls back when it is over, at once when there is nothing.</summary>
    public void startConfirmAnimation(Action? callback)
    {
        if (!isDue)
        {
            callback?.Invoke();
            return;
        }
        // Kept until Finish, which every way through the following states reaches unless the state
        // is left early.
        _afterAnimationTempCallback = callback;
        toState<StateWaiting>();
    }

    public void tapHelp() => ModalPregameMilestones.Make();

    public Sequence playUnlockAnimation()
    {
        SoundPlayer.PlaySoundClip(_unlockSfx);
        _unlockAnimation.Object.Active = true;
        // The icon goes and the tooltip comes when the opening has played to its end, as part of
        // the sequence that the caller can await.
        return _unlockAnimation.play("open").Append(() =>
        {
            _unlockAnimation.Object.Active = false;
            SoundPlayer.PlaySoundClip(_toolTipSfx);
            TooltipFactory.CreateTooltipText(new StringLocalized("pregame_milestone_unlock_reminder_tooltip").value, _confirmerTarget, TooltipBase.Orientation.South, duration: 4);
        });
    }

    /// <summary>
    /// Runs after changes of the track's row, and by hand from StateLoading. The doubler may change
    /// within an event, but targets are read anew when scheduler_id differs from the one
    /// remembered.
    /// </summary>
    void handleMilestoneRowUpdate(VexmorRow row)
    {
        ShowDoubler();
        if (row.getInt("scheduler_id") == _schedulerId)
            return;
        _schedulerId = row.getInt("scheduler_id");
        _milestone.updateMilestoneTargets();
        _milestone.tracker.setUnconfirmedProgress(unconfirmedAmount);
        // Entering the same state again redraws bar, text and prizes for the new event. The other
        // states are left to finish, and come to StateIdle by themselves.
        if (state is StateIdle)
            toState<StateIdle>();
    }

    void ShowDoubler()
    {
        bool doubles = Track.getInt("doubler_end_time") > ServerTime.Now;
        // Without this, each tick would start the pulse from the beginning.
        if (doubles == _doublerIcon.Active)
            return;
        _doublerIcon.Active = doubles;
        // The pulse loops without end, so it has to be stopped before the scale is set back to 1.
        Tweens.Kill(_doublerIcon);
        _doublerIcon.Scale = new(1);
        if (doubles)
            _doublerIcon.ScaleTo(DoublerPulse, 1).Ease(Ease.InOutSine).Loops(-1, LoopKind.YoYo);
    }

    /// <summary>
    /// A feature id of 0 or less means that nothing has to be unlocked.
    /// </summary>
    void ShowLock() => _lockController.initialize(_featureUnlockId > 0 && !Helpers.IsFeatureUnlockClaimed(_featureUnlockId));

    void countdownTick()
    {
        ShowDoubler();
        // The old event has run out, so there is no time worth showing until the next one is
        // loaded.
        if (state is StateLoading)
            return;
        _eventTimeLeft.Value = Helpers.TimeLeft(TimeLeft);
        if (state is StateIdle) // a prize that is being paid stays to be seen
            ShowFastTime(_milestone.nextUnclaimedMilestone);
    }

    void ShowFastTime(PayoutsMilestone? milestone)
    {
        // No milestone left counts as no time left, which hides the bonus.
        int left = milestone == null ? 0 : PregameMilestone.FastTimeLeft(RuleWorld.Instance, milestone.typeRow, Track);
        if (left > 0)
            _fastTimeLeft.Value = Helpers.TimeLeft(left);
        // Time alone is not enough: a milestone without a fast prize leaves _timedPrize empty, and
        // then the container stays hidden.
        ShowFastBonus(left > 0 && _timedPrize.chicklets.Count > 0);
    }

    /// <summary>
    /// Pops the container in or out when that changes. On the way out it stays active until the
    /// tween is complete, as it would otherwise vanish at once.
    /// </summary>
    void ShowFastBonus(bool show)
    {
        if (show == _fastBonusContainer.Active)
            return;
        // Stops a pop that is still running, so that two tweens do not pull at the same scale.
        Tweens.Kill(_fastBonusContainer);
        if (show)
        {
            _fastBonusContainer.Active = true;
            _fastBonusContainer.Scale = default;
            _fastBonusContainer.ScaleTo(1, PopTime).Ease(Ease.OutBack);
            return;
        }
        _timedPrize.clear(); // it is not paid any more
        _fastBonusContainer.ScaleTo(0, PopTime).Ease(Ease.InBack).OnComplete(() => _fastBonusContainer.Active = false);
    }

    void setRewards(PayoutsMilestone milestone)
    {
        _fixedPrize.fillDisplay(PregameMilestone.Payout(RuleWorld.Instance, milestone.typeRow));
        if (PregameMilestone.FastTimeLeft(RuleWorld.Instance, milestone.typeRow, Track) > 0)
            _timedPrize.fillDisplay(PregameMilestone.FastPayout(RuleWorld.Instance, milestone.typeRow));
        else
            _timedPrize.clear();
        // Has to follow the filling of _timedPrize, whose chicklets ShowFastTime counts to decide
        // whether the bonus is shown.
        ShowFastTime(milestone);
    }

    void setProgressBarText(double numerator, double denominator)
    {
        _numerator = numerator;
        _progressBarText.Value = $"{Helpers.Number(numerator)}/{Helpers.Number(denominator)}";
    }

    void PlaySound(Sound sound)
    {
        if (playSoundEffects)
            SoundPlayer.PlaySoundClip(sound);
    }

    /// <summary>Counts and fills to so much of a milestone.</summary>
    Sequence Fill(double to, double of) => new Sequence().Owner(this)
        .Append(() => PlaySound(_milestonePrgoressSfx))
        .Append(_progressFill.DOFillAmount(of > 0 ? (float)(to / of) : 1, _barFillTime).Ease(Ease.OutQuad))
        .Join(Tween.To(this, static widget => (float)widget._numerator, (widget, shown) => widget.setProgressBarText(Math.Round(shown), of), (float)to, _barFillTime));

    /// <summary>
    /// Ends a run begun by startConfirmAnimation, whether it paid, was refused or had nothing to
    /// claim.
    /// </summary>
    void Finish()
    {
        // Needed for a refused claim, where StateClaiming never came to let go of the numbers.
        _numbers?.Dispose();
        toState<StateIdle>();
        Action? callback = _afterAnimationTempCallback;
        // Cleared before the call, since the callback finds the widget idle and may start another
        // run with a callback of its own.
        _afterAnimationTempCallback = null;
        callback?.Invoke();
    }

    protected override void OnDestroy()
    {
        _timeLeftTicker?.dispose();
        // Track reads through _milestone, which is missing when the widget goes before initialize
        // was called.
        if (_milestone != null)
            Track.OnFrameAfterChange -= handleMilestoneRowUpdate;
        base.OnDestroy();
        Tweens.Kill(this); // who waits for them asks whether the state was left
    }

    /// <summary>Its time is over, and the next has not begun for the player.</summary>
    sealed class StateLoading : MonoState<SharedPreGameMilestones>
    {
        const float BaseBackoffTime = 0.5f;
        const int MaxBackoffs = 4;

        public override async void enter(Map? parameters = null)
        {
            _m._confirmerTarget.Active = false;
            _m._lockController.setLoading();
            // Asks until the synced row has time left. The waits grow from 0.5 to 1 and 1.5; from
            // the fourth try on they are random multiples of 0.5, so that players whose event
            // ended together do not keep asking in step.
            for (int backoff = 1; ; backoff++)
            {
                await LiveOpsSync.syncAll();
                if (exited)
                    return;
                if (_m.TimeLeft > 0)
                    break;
                await new Sequence().AppendInterval((backoff < MaxBackoffs ? backoff : Rng.Int(1, MaxBackoffs)) * BaseBackoffTime);
                if (exited)
                    return;
            }
            // Takes over the new targets now, in case the row's own event has not come yet. The
            // state is still StateLoading here, so the handler does not switch to StateIdle by
            // itself.
            _m.handleMilestoneRowUpdate(_m.Track);
            toState<StateIdle>();
        }

        /// <summary>
        /// Undoes what enter hid, however the state is left; ShowLock replaces the loading look
        /// with the real lock.
        /// </summary>
        public override void exit()
        {
            base.exit();
            _m._confirmerTarget.Active = true;
            _m.ShowLock();
        }
    }

    sealed class StateIdle : MonoState<SharedPreGameMilestones>
    {
        public override void enter(Map? parameters = null)
        {
            // Draws everything from the tracker, in numbers relative to the next unclaimed
            // milestone, so that each prize has a bar from empty to full.
            PayoutsMilestonesProgressTracker tracker = _m._milestone.tracker;
            if (_m._milestone.nextUnclaimedMilestone is { } next)
            {
                _m.setProgressBarText(tracker.progressNextUnclaimedRelative, tracker.targetNextUnclaimedRelative);
                _m._progressFill.fillAmount = tracker.percentNextUnclaimedRelative;
                _m.setRewards(next);
            }
            else
            {
                // All is claimed: the last target stands against itself, such as 500/500, with a
                // full bar and no prizes. The list must hold at least one milestone.
                int last = _m._milestone.milestones[^1].target;
                _m.setProgressBarText(last, last);
                _m._progressFill.fillAmount = 1;
                _m._fixedPrize.clear();
                _m._timedPrize.clear();
            }
            // Writes the times now, as the ticker may take a moment to come round.
            _m.countdownTick();
        }

        public override void frameUpdate()
        {
            // Checked while idle and not during a claim, so a prize on its way is shown to the end
            // before the widget starts loading.
            if (_m.TimeLeft < 1)
                toState<StateLoading>();
        }
    }

    /// <summary>Takes what is due; the numbers on the screen wait until it is seen arriving.</summary>
    sealed class StateWaiting : MonoState<SharedPreGameMilestones>
    {
        public override async void enter(Map? parameters = null)
        {
            // Nothing to claim, but isDue held, so there is an amount to show.
            if (!_m._milestone.claimable)
            {
                // With this setting the hop is skipped, and the amount stays unconfirmed until a
                // run that also claims.
                if (Helpers.settingBool("pregame_milestone_animation_claim_only"))
                    _m.Finish();
                else
                    toState<StateConfirming>();
                return;
            }
            SharedPreGameMilestones widget = _m;
            widget.onMilestoneClaim?.Invoke();
            // Taken before the request goes out, so that the balances cannot jump ahead of the
            // flight when the reply brings the payout.
            widget._numbers = Held.By(widget, MonoShared.PauseUpdates(30));
            ServerRequest reply = await new Server.PregameMilestonesClaim(widget._milestone.progress);
            // Raised before exited is looked at and before success is known, so that a listener
            // that paused something at the start can always let go again.
            widget.afterMilestoneClaim?.Invoke();
            if (exited)
                return;
            if (!reply.wasSuccessful)
            {
                widget.Finish();
                return;
            }
            // Must come before the next states, which read the milestones and the next unclaimed
            // one from here.
            widget._milestone.updateMilestoneTargets();
            // StateConfirming hands both values on untouched. Without a claim they are missing,
            // and StateClaiming then just fills the bar.
            toState<StateConfirming>(new() { ["claimed"] = reply.parsed!.GetValueOrDefault("milestone_claimed_ids"), ["paid"] = Helpers.ServerRequestPayout(reply) });
        }
    }

    /// <summary>What was collected hops into the bar.</summary>
    sealed class StateConfirming : MonoState<SharedPreGameMilestones>
    {
        public override async void enter(Map? parameters = null)
        {
            // The gain is read before the confirmation is sent, as the answer may change
            // amount_confirmed and with it the difference.
            int amount = _m.unconfirmedAmount;
            if (amount != 0)
            {
                // Sends the whole amount and not the gain: with 50 collected and 30 confirmed, +20
                // hops and 50 is sent. The answer is not awaited.
                _ = new Server.PregameMilestonesSetConf(_m._collected.getInt("amount"));
                _m.PlaySound(_m._confirmerSfx);
                await ABAnimationZEMB.currencyHop(PregameMilestoneIconSelector.getCurrentIconString(), $"+{Helpers.Number(amount)}",
                    _m._confirmerTarget, 20, 110, _m._confirmerParent,
                    _m._confirmAnimationTime);
            }
            if (exited)
                return;
            _m._milestone.tracker.setUnconfirmedProgress(0); // the server's answer may take longer
            toState<StateClaiming>(parameters);
        }
    }

    /// <summary>Fills the bar for each milestone that was reached, pays it, and shows the next.</summary>
    sealed class StateClaiming : MonoState<SharedPreGameMilestones>
    {
        const float LookTime = 1;

        /// <summary>What luck has brought, in the order of the milestones.</summary>
        Queue<VexmorMLLeaf> _drawn = [];

        public override async void enter(Map? parameters = null)
        {
            // Keeps the leaves that were drawn at random; Reveal takes them out one by one.
            // Without a claim the queue stays empty.
            if (parameters?.GetValueOrDefault("paid") is VexmorMLNode paid)
                _drawn = new(paid.tokens.OfType<VexmorMLLeaf>().Where(static token => token.data.ContainsKey("payouts_random_id")));
            foreach (object? id in parameters?.GetValueOrDefault("claimed") as List<object?> ?? [])
            {
                // An id that the current list of milestones does not know is passed over without a
                // show.
                if (Reached(Values.Int(id)) is not { } milestone)
                    continue;
                // Filled to its own target, so the bar is full and the text reads the likes of
                // 100/100 before the prize goes.
                await _m.Fill(milestone.targetRelative, milestone.targetRelative).AppendInterval(_m._fillWaitInterval);
                if (exited)
                    return;
                // Surprises have to be replaced in the display before Pay, which lets fly what the
                // display holds.
                if (_m._fixedPrize.totalML.tokens.OfType<VexmorMLLeafPayoutsRandom>().Any())
                    await Reveal();
                if (exited)
                    return;
                Pay();
                _m._numbers?.Dispose(); // each flight holds the numbers for itself
                await new Sequence().AppendInterval(_m._newRewardAnimationTime);
                if (exited)
                    return;
                // The bar starts from zero for the next prize, so several milestones reached at
                // once are filled and paid one after another.
                if (milestone.milestoneNext is { } next)
                    ShowNext(next);
            }
            // What is left over goes to the milestone still open. Progress below its start would
            // be negative and is shown as 0. When all are claimed, there is nothing to fill.
            if (_m._milestone.nextUnclaimedMilestone is { } open)
                await _m.Fill(Math.Max(0, open.progressRelative), open.targetRelative);
            if (!exited)
                _m.Finish();
        }

        PayoutsMilestone? Reached(int id) => _m._milestone.milestones.FirstOrDefault(milestone => milestone.typeRow.id == id);

        /// <summary>A surprise is shown and named before it flies off.</summary>
        Sequence Reveal()
        {
            VexmorMLNode prize = VexmorML.Make("[]");
            List<string> names = [];
            // A surprise with target 2 gives way to the next two leaves of _drawn, or to fewer
            // when the queue runs out; other tokens pass as they are. As leaves are taken in
            // order, milestones have to be revealed in the order of the payout.
            foreach (VexmorML token in _m._fixedPrize.totalML.tokens)
                if (token is VexmorMLLeafPayoutsRandom surprise)
                    for (double left = surprise.target(); left > 0 && _drawn.TryDequeue(out VexmorMLLeaf? drawn); left--)
                    {
                        prize.merge(drawn);
                        names.Add(new StringLocalized(Helpers.GetName(drawn)).value);
                    }
                else
                    prize.merge(token);
            _m._fixedPrize.fillDisplay(prize);
            TooltipFactory.CreateTooltipText(string.Join(", ", names.Distinct()), _m._fixedPrize.Object);
            return PopIn(_m._fixedPrize.chicklets).AppendInterval(LookTime);
        }

        /// <summary>
        /// Lets the prizes grow together from nothing to their present size, so they must be in the
        /// display already.
        /// </summary>
        Sequence PopIn(IEnumerable<SceneObject> prizes)
        {
            Sequence together = new Sequence().Owner(_m);
            foreach (SceneObject prize in prizes)
                together.Join(prize.ScaleTo(0, _m._newRewardAnimationTime).From().Ease(Ease.OutBack));
            return together;
        }

        /// <summary>
        /// Only shows the payment, which the claim in StateWaiting has already made. The fast prize
        /// flies along if its display still holds it.
        /// </summary>
        void Pay()
        {
            _m.PlaySound(_m._milestoneCompleteSfx);
            _m._completeParticles.Restart();
            AnimatePayoutML.MLDisplayPayout(_m._fixedPrize, disableOrigin: true);
            if (_m._timedPrize.chicklets.Count > 0)
                AnimatePayoutML.MLDisplayPayout(_m._timedPrize, disableOrigin: true);
        }

        void ShowNext(PayoutsMilestone next)
        {
            _m.setProgressBarText(0, next.targetRelative);
            _m._progressFill.fillAmount = 0;
            _m.setRewards(next);
            // Comes after setRewards, which makes the chicklets. It is not awaited, so the bar may
            // fill while they grow.
            PopIn(_m._fixedPrize.chicklets.Concat(_m._timedPrize.chicklets));
        }
    }
}
