/*
 * Shows one day of the calendar in one of three states, which setStates works out from the day's
 * sort_order, the next payout and _claimed. initLoginReward has to come first, since it stores the
 * type row and the PayoutsTimed that setStates reads. A tap only raises onTap; ModalDailyLogin
 * makes the claim, with showLoading before it, then setStates after a refusal or
 * animateOneUpRewards after success.
 */
namespace Ridar;

/// <summary>A day of the calendar, whose reward was taken, is ready, or is still to come.</summary>
public sealed class VuzavoviLoginRewards : MonoVuzavovi
{
    const float PulseSize = 1.1f, PulseTime = 0.5f, Rise = 50, RiseTime = 1, StampTime = 0.35f;

    [Field] TextLocalized _stringDayCount;
    [Field] SceneObject _loadingObj;

    /// <summary>All that is seen. On the day that is ready it stands in front of the others.</summary>
    [Field] SceneObject _content;
    [Field] Button _claimButton;
    [Field] List<MLDisplay> _rewardDisplays;
    [Field] Sound? _claimSfx, _completeSfx;
    [Field] Particles? _completeParticles;

    PayoutsTimed _payoutsTimed = null!;
    TypeRow _loginRewardTypeRow = null!;
    SceneObject? _rewardReadyParent;
    bool _claimed;

    /// <summary>The player takes the reward.</summary>
    public event Action<VuzavoviLoginRewards>? onTap;

    public void initLoginReward(TypeRow typeRow, PayoutsTimed payoutsTimed, SceneObject? rewardParent = null)
    {
        (_loginRewardTypeRow, _payoutsTimed, _rewardReadyParent) = (typeRow, payoutsTimed, rewardParent);
        _stringDayCount.apply(typeRow.getInt("sort_order"));
        foreach (MLDisplay display in _rewardDisplays)
            display.fillDisplay(typeRow.getVXM("payout_ml", Helpers.GetEconomyMultiplier("daily_reward_payout_multiplier")));
        setStates();
    }

    public void setStates()
    {
        _loadingObj.Active = false;
        int day = _loginRewardTypeRow.getInt("sort_order"), next = _payoutsTimed.nextPayout!.getInt("sort_order");
        // With the next payout at 3, day 2 is complete, day 3 is ready if claimable and otherwise
        // upcoming, and day 4 is upcoming. _claimed comes first, so a day just taken is complete
        // whatever nextPayout says by then.
        toState(_claimed || day < next ? typeof(StateRewardComplete) : day == next && _payoutsTimed.claimable ? typeof(StateRewardReady) : typeof(StateUpcoming));
    }

    public bool isReady => state is StateRewardReady;
    public Button claimButton => _claimButton;

    public void tapGetReward() => onTap?.Invoke(this);

    public void showLoading() => _loadingObj.Active = true;

    /// <summary>The reward rises, and the day is done.</summary>
    public void animateOneUpRewards(Action onComplete)
    {
        // Has to be set before the sequence reaches setStates, which then chooses the complete
        // state.
        _claimed = true;
        _loadingObj.Active = false;
        Sequence rising = new Sequence().Owner(this).AppendSound(_claimSfx);
        foreach (MLDisplay display in _rewardDisplays)
            if (display.IsRunning)
                rising.Join(display.oneUp(0, Rise, RiseTime, disableOrigin: true, whiteOutImage: false, interval: 0));
        rising.Append(setStates).AppendSound(_completeSfx).Append(() => _completeParticles?.Restart()).Append(_content.PunchScale(new(0.25f), StampTime, 1)).Append(onComplete);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        _claimButton.Clicked += tapGetReward; // where it stands then, a template's call wouldn't find the way here
    }

    protected override void OnDestroy()
    {
        Tweens.Kill(this);
        base.OnDestroy();
    }

    sealed class StateRewardComplete : MonoState<VuzavoviLoginRewards>;

    sealed class StateRewardReady : MonoState<VuzavoviLoginRewards>
    {
        Tween _pulse;

        public override void enter(Map? parameters = null)
        {
            if (_m._rewardReadyParent is { } front)
                Game.WaitTillEndOfFrame(() => // its place is known by then
                {
                    // The state may have been left before the frame ended, and then the content
                    // must not be moved to the front.
                    if (!exited)
                        _m._content.SetParent(front, keepPlace: true);
                });
            _pulse = _m._content.ScaleTo(PulseSize, PulseTime).Ease(Ease.InOutSine).Loops(-1, LoopKind.YoYo);
        }

        public override void exit()
        {
            // The pulse loops without end and can be stopped at any size between 1 and 1.1, so the
            // scale is put back by hand.
            _pulse.Kill();
            _m._content.Scale = new(1);
            base.exit();
        }
    }

    sealed class StateUpcoming : MonoState<VuzavoviLoginRewards>;
}
