/*
 * Draws one milestone as a bar that moves between future, current, ready, claiming and claimed.
 * setMilestone has to come first, and setAtoBParent before a reward is animated. detectState picks
 * the state from the milestone, and the waiting states subscribe to the track on enter so that its
 * changes lead back there. A tap sums up the payout and enters StateClaiming, which asks the
 * server unless there is a gift. Success runs animateReward, whose event lets the window call
 * animateToInventory; a refusal goes back through detectState. Land ends the pause of updates that
 * Claim began.
 */
using PayoutsMilestone = Ridar.PayoutsMilestones.PayoutsMilestone;

namespace Ridar;

/// <summary>
/// One milestone of a track: the way to it and its reward. It claims by itself, and all that is due before it along with it; the window
/// around it answers <see cref="OnAnimatePayout"/> by letting the rewards fly. With a gift for an icon, that window claims too.
/// </summary>
public sealed class VuzavoviPayoutsMilestonesBar : MonoVuzavovi
{
    const float FillTime = 0.5f, SlideTime = 0.5f, PulseSize = 1.35f;

    [Field] SharedProgressBar _progressBar;
    [Field] MLDisplay? _mlDisplay;
    [Field] Button _claimButton;
    [Field] Particles? _completeParticleSystem;
    [Field] Text _progressText;
    [Field] Text? _targetText;
    [Field] Sound? _claimSfx;

    /// <summary>Seen behind a reward that was reached.</summary>
    [Field] SceneObject? _iconBarFillBack;

    /// <summary>Covers where the track comes from, which the first milestone doesn't need.</summary>
    [Field] Image? _iconBarFrontMask;
    [Field] Image? _giftReward;
    [Field] Picture? _giftRewardClaimedSprite, _giftRewardFinalSprite, _giftRewardFinalClaimedSprite;
    [Field] float _finalGiftScale = 1.5f;

    /// <summary>Counts from 0, and not from the milestone before.</summary>
    [Field] bool _showProgressTextAbsolute;

    SceneObject? _atoBParent;
    InventoryBar? _inventory;
    InventoryBarUpdateRequest? _updateRequest;

    /// <summary>Lets numbers on the screen go on, which wait for what flies.</summary>
    Action? _resume;
    bool _isFinalMilestone;

    /// <summary>The rewards may fly; the player claims; a flight has ended; the server has refused.</summary>
    public event Action<VuzavoviPayoutsMilestonesBar>? OnAnimatePayout, OnTap, OnPayoutComplete, OnRefused;

    public PayoutsMilestone milestone { get; private set; } = null!;

    /// <summary>Its own reward, and during a claim all that come with it.</summary>
    public VexmorMLNode payoutML { get; private set; } = null!;

    static VexmorMLNode PayoutOf(PayoutsMilestone milestone) => milestone.typeRow.getVXM("payout_ml");

    /// <summary>What draws the eye when it is ready.</summary>
    SceneObject? Reward => _mlDisplay?.Object ?? _giftReward?.Object;

    public void setMilestone(PayoutsMilestone milestone)
    {
        (this.milestone, payoutML, _isFinalMilestone) = (milestone, PayoutOf(milestone), milestone.milestoneNext == null);
        _mlDisplay?.fillDisplay(payoutML);
        _targetText?.Value = Helpers.Number(milestone.target);
        // The last milestone, which has no next one, gets a picture and a size of its own, but
        // only where a final sprite is set.
        if (_giftReward != null && _giftRewardFinalSprite != null && _isFinalMilestone)
        {
            _giftReward.Picture = _giftRewardFinalSprite;
            _giftReward.Object.Scale = new(_finalGiftScale);
        }
        if (_iconBarFrontMask != null && milestone.milestonePrevious == null)
            _iconBarFrontMask.Object.Active = false;
        detectState();
    }

    public void setAtoBParent(SceneObject parent, InventoryBar inventory) => (_atoBParent, _inventory) = (parent, inventory);

    /// <summary>
    /// The order of the tests decides: claimed wins over claimable, and only a milestone that is
    /// neither can be the current one or a future one.
    /// </summary>
    public void detectState(bool animateProgress = false)
    {
        if (milestone.claimed)
            End<StateClaimed>(false);
        else if (milestone.claimable)
            End<StateReady>(animateProgress);
        else if (milestone.milestones.nextApproachingMilestone == milestone)
        {
            // Without a gift, a bar that is already current keeps its fill, so the call at the end
            // of updateProgress doesn't cut off the animation just started.
            if (state is StateCurrent && _giftReward == null)
                return;
            Fill(milestone.progressPercent, animateProgress);
            toState<StateCurrent>();
        }
        else
        {
            toState<StateFuture>();
            // While the milestone before is due but not yet claimed, this one already shows its
            // own share; otherwise it stays empty and without text.
            if (milestone.milestonePrevious?.claimable == true)
                Fill(milestone.progressPercent, animateProgress);
            else
            {
                _progressText.Object.Active = false;
                _progressBar.fillAmount = 0;
            }
        }
    }

    /// <summary>Fills up to what the player has reached now.</summary>
    public void updateProgress()
    {
        if (state is not StateCurrent)
            return;
        // Progress may overshoot the target, so a share of 1.3 is drawn as 1; detectState then
        // turns the bar to ready if the milestone has become claimable.
        Fill(Math.Min(1, milestone.progressPercent), animated: true);
        detectState();
    }

    public void tapClaim()
    {
        // With nothing to claim, the tap goes to the first item of the reward, if there is one.
        if (!milestone.claimable)
        {
            (_mlDisplay?.chicklets is [var first, ..] ? first.Get<VuzavoviMLToken>() : null)?.tapMe();
            return;
        }
        if (state is StateClaiming)
            return;
        // Listeners are called while payoutML and the state are still those from before the claim.
        OnTap?.Invoke(this);
        updateTotalPayoutML();
        toState<StateClaiming>();
    }

    /// <summary>
    /// Reads the payout afresh with the economy multiplier, which payoutML is read without.
    /// </summary>
    public void tapDisplayRewards() => TooltipFactory.CreateTooltipML(
        milestone.typeRow.getVXM("payout_ml", Helpers.GetEconomyMultiplier("daily_reward_payout_multiplier")), _giftReward?.Object ?? Object, TooltipBase.Orientation.North);

    /// <summary>
    /// Selects by what is claimable now, so it must run while the rewards are still due. With
    /// targets 10, 20 and 30, of which 10 is claimed, a tap on 30 sums up 20 and 30, and a tap on
    /// 20 takes only its own. It starts from an empty node because merge changes the node it is
    /// called on, so a second run doesn't count anything twice.
    /// </summary>
    public void updateTotalPayoutML()
    {
        payoutML = VexmorML.Make("[]");
        foreach (PayoutsMilestone other in milestone.milestones.milestones)
            if (other.claimable && other.target <= milestone.target)
                payoutML.merge(PayoutOf(other));
    }

    public VexmorMLNode getMLIfClaimable() => milestone.claimable ? PayoutOf(milestone) : VexmorML.Make("[]");

    /// <summary>It is taken, and the counters come for what will fly.</summary>
    public Sequence animateReward()
    {
        // Takes the total from payoutML, so that the counters fit everything claimed along with
        // this milestone.
        _updateRequest = _inventory!.initialize(payoutML);
        return new Sequence().Owner(this)
            .Append(() =>
            {
                toState<StateClaimed>();
                // The counters slide in before OnAnimatePayout is raised, so they are in place
                // when the rewards start to fly.
                _completeParticleSystem?.Restart();
            })
            .Append(_inventory.animateOnScreen(SlideTime))
            .AppendSound(_claimSfx)
            .Append(() => OnAnimatePayout?.Invoke(this));
    }

    /// <summary>All of its reward flies to the counters.</summary>
    public void animateToInventory()
    {
        // Every item gets the same callbacks, so Land may run more than once in a flight.
        foreach (SceneObject item in _mlDisplay?.chicklets ?? [])
            item.Get<VuzavoviMLToken>()!.atob(_atoBParent, Land, () =>
            {
                _claimButton.Interactable = true;
                OnPayoutComplete?.Invoke(this);
            }, duration: 0.25f, maxIcons: 20, radius: 5, offset: 20, interval: 0.04f, atobReceiverList: _inventory!.inventoryAtoBReceivers);
    }

    void Claim()
    {
        _resume = MonoShared.PauseUpdates();
        milestone.milestones.claimToTarget(milestone.target, null, reply =>
        {
            // Evaluated before the check below, so it runs even when the bar is gone by the time
            // the reply comes.
            bool isRefused = ModalMessage.TellsRefusal(reply);
            // OnDestroy has already called Land by then, so the updates aren't left paused.
            if (!Exists(this))
                return;
            if (!isRefused)
            {
                animateReward();
                return;
            }
            // Nothing will fly after a refusal, so the pause has to end here; detectState then
            // leaves StateClaiming, which would otherwise swallow further taps.
            Land(0);
            _claimButton.Interactable = true;
            detectState();
            OnRefused?.Invoke(this);
        });
    }

    void Land(float seconds)
    {
        _updateRequest?.updateSlots(seconds);
        // Forgetting the request keeps later calls, from other items or from OnDestroy, from
        // updating the slots again.
        _updateRequest = null;
        _resume?.Invoke();
    }

    /// <summary>
    /// Shared by ready and claimed, which both show a full bar without text. A bar already in that
    /// state is left alone, so repeated calls don't restart its fill.
    /// </summary>
    void End<T>(bool animated) where T : ParentState
    {
        if (state is T)
            return;
        _progressText.Object.Active = false;
        _iconBarFillBack?.Active = true;
        if (animated)
            _progressBar.DOFillAmount(1, FillTime);
        else
            _progressBar.fillAmount = 1;
        toState<T>();
    }

    void Fill(float share, bool animated)
    {
        _progressText.Object.Active = true;
        _progressText.Value = _showProgressTextAbsolute ? milestone.progressTextNotRelativeClamped : milestone.progressText();
        if (animated)
            _progressBar.DOFillAmount(share, FillTime);
        else
            _progressBar.fillAmount = share;
    }

    protected override void OnDestroy()
    {
        Tweens.Kill(this);
        base.OnDestroy();
        // A bar destroyed during a claim or a flight would otherwise leave the updates paused.
        Land(0);
    }

    public abstract class ParentState : MonoState<VuzavoviPayoutsMilestonesBar>;

    sealed class StateFuture : ParentState
    {
        /// <summary>
        /// A future bar doesn't listen to progress; by itself it looks again only when the track's
        /// targets change.
        /// </summary>
        public override void enter(Map? parameters = null) => _m.milestone.milestones.onMilestoneTargetsChanged += Detect;

        public override void exit()
        {
            _m.milestone.milestones.onMilestoneTargetsChanged -= Detect;
            base.exit();
        }

        void Detect() => _m.detectState();
    }

    sealed class StateCurrent : ParentState
    {
        /// <summary>
        /// Kept from enter, so that exit unsubscribes from the very set it subscribed to.
        /// </summary>
        VexmorRowSet _tracks = null!;

        public override void enter(Map? parameters = null)
        {
            _tracks = _m.milestone.milestones.vexmorRow.rowSet;
            // Listens to the whole set, so a change in another track's row also leads to
            // updateProgress.
            _tracks.OnFrameAfterChange += _m.updateProgress;
        }

        public override void exit()
        {
            _tracks.OnFrameAfterChange -= _m.updateProgress;
            base.exit();
        }
    }

    sealed class StateReady : ParentState
    {
        Tween _pulse;

        public override void enter(Map? parameters = null)
        {
            _m.milestone.milestones.vexmorRow.OnFrameAfterChange += Changed;
            // The pulse swings without end, so exit must kill it; without a reward to show, _pulse
            // stays at its default.
            _pulse = _m.Reward?.ScaleTo(PulseSize, 1).Ease(Ease.InOutSine).Loops(-1, LoopKind.YoYo).Owner(_m) ?? default;
        }

        public override void exit()
        {
            _m.milestone.milestones.vexmorRow.OnFrameAfterChange -= Changed;
            _pulse.Kill();
            // Brings the reward back from whatever size the pulse had reached.
            _m.Reward?.ScaleTo(1, 1);
            base.exit();
        }

        void Changed(VexmorRow row)
        {
            // This also catches a claim made from another bar: when 30 is claimed, the ready bar
            // at 20 turns to claimed as well. Other changes of the row leave it ready.
            if (_m.milestone.claimed)
                _m.detectState();
        }
    }

    sealed class StateClaiming : ParentState
    {
        public override void enter(Map? parameters = null)
        {
            _m._claimButton.Interactable = false;
            // With a gift the bar only locks its button and waits; the window has to call
            // animateReward or detectState to bring it out of this state.
            if (_m._giftReward == null)
                _m.Claim();
        }
    }

    sealed class StateClaimed : ParentState
    {
        public override void enter(Map? parameters = null)
        {
            // The final milestone looks only at its own claimed sprite; if that is not set, the
            // picture stays as it was.
            if (_m._giftReward != null && (_m._isFinalMilestone ? _m._giftRewardFinalClaimedSprite : _m._giftRewardClaimedSprite) is { } taken)
                _m._giftReward.Picture = taken;
        }
    }
}
