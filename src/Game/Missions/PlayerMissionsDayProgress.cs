/*
 * Shows one day's reward as past, current or upcoming, and claims the current one. initialize
 * hands over the day's track and must come first; detectState then compares the object's place
 * among its siblings with the active day, and the state entered fills the bar, text and reward.
 * tapClaim raises OnClaim, asks the server, and ends in OnRefused or, after the reward has flown,
 * in AfterClaim; the window relies on these to take input again.
 */
namespace Ridar;

/// <summary>
/// One day's reward, which the daily missions of that day fill. There are seven side by side; their order says which day each is.
/// </summary>
public sealed class PlayerMissionsDayProgress : MonoStateMachine
{
    const float FlightPause = 1.5f;

    [Field] List<MLDisplay> _rewardDisplays;

    /// <summary>"StateRewardProgress" and "StateRewardComplete", of today's reward and of one that is past.</summary>
    [Field] MissionReward _currentReward, _pastReward;
    [Field] SharedProgressBar _currentBar, _pastBar;
    [Field] Text _currentText, _pastText;
    [Field] Particles? _completeParticles;

    /// <summary>What flies off.</summary>
    [Field] MLDisplay _rewardTray;
    [Field] SceneObject _readyAlert;

    /// <summary>Where the light of a claimed mission flies to.</summary>
    [Field] public SceneObject dailyGlintTarget { get; private set; }

    PayoutsMilestones _dayPayoutMilestone = null!;

    /// <summary>A claim begins; it was paid, and has arrived; it was refused.</summary>
    public event Action? OnClaim, AfterClaim, OnRefused;

    /// <summary>
    /// A day's track is used for its first milestone alone; a track without one would throw here.
    /// </summary>
    public PayoutsMilestones.PayoutsMilestone dailyMilestone => _dayPayoutMilestone.milestones[0];

    /// <summary>As it was shown last.</summary>
    public bool progressComplete { get; private set; }

    public bool isActiveState => state is StateActive;

    public void initialize(PayoutsMilestones day)
    {
        _dayPayoutMilestone = day;
        foreach (MLDisplay display in _rewardDisplays)
            display.fillDisplay(dailyMilestone.typeRow.getVXM("payout_ml"));
        detectState();
    }

    public void detectState()
    {
        _dayPayoutMilestone.updateMilestoneTargets();
        // Off for now; StateActive turns it on again if there is something to claim.
        _readyAlert.Active = false;
        // With active day 2, the object at 1 is past, the one at 2 active and the one at 3
        // upcoming.
        toState(Object.SiblingIndex.CompareTo(PlayerMissions.getCurrentActiveMissionsDay()) switch
        {
            0 => typeof(StateActive),
            < 0 => typeof(StatePast),
            _ => typeof(StateUpcoming),
        });
    }

    public void tapClaim()
    {
        if (!isActiveState || !dailyMilestone.claimable)
            return;
        // Held until a refusal or the arrival of the reward, so that the numbers do not run ahead
        // of the flight.
        Held numbers = Held.By(this, MonoShared.PauseUpdates());
        OnClaim?.Invoke();
        _dayPayoutMilestone.claimToTarget(dailyMilestone.target, null, reply =>
        {
            // Told before the check below, so a refusal is shown even if this object is gone.
            bool isRefused = ModalMessage.TellsRefusal(reply);
            if (!Exists(this))
                return;
            if (isRefused)
            {
                numbers.Dispose();
                OnRefused?.Invoke();
                return;
            }
            _readyAlert.Active = false;
            _currentReward.Show(complete: true);
            _completeParticles?.Restart();
            _ = new Sequence().Owner(this).Append(() => _rewardTray.aToB(_ => numbers.Dispose(), 0.25f, 0.04f, maxIcons: 20, radius: 5, offset: 20))
                .AppendInterval(FlightPause).Append(() => AfterClaim?.Invoke());
        });
    }

    protected override void OnDestroy()
    {
        // Ends the sequence of a claim, so AfterClaim does not come from a destroyed object.
        Tweens.Kill(this);
        base.OnDestroy();
    }

    void Show(SharedProgressBar bar, Text text, int progress)
    {
        int target = dailyMilestone.target;
        // Capped, so 7 of 5 reads 5/5 with a full bar. The float division keeps fractions: 3 of 5
        // gives 0.6.
        progress = Math.Min(progress, target);
        bar.fillAmount = progress / (float)target;
        text.Value = $"{Helpers.Number(progress)}/{Helpers.Number(target)}";
    }

    abstract class ParentState : MonoState<PlayerMissionsDayProgress>;

    sealed class StateActive : ParentState
    {
        public override void enter(Map? parameters = null)
        {
            _m.Show(_m._currentBar, _m._currentText, _m._dayPayoutMilestone.progress);
            // Uses the uncapped progress. While this is false, the window sends the light of a
            // claimed mission here.
            _m.progressComplete = _m._dayPayoutMilestone.progress >= _m.dailyMilestone.target;
            _m._currentReward.Show(_m.dailyMilestone.claimed);
            _m._readyAlert.Active = _m.dailyMilestone.claimable;
        }
    }

    sealed class StatePast : ParentState
    {
        public override void enter(Map? parameters = null)
        {
            // A past day takes its progress from this field of the row, and its reward looks taken
            // if that reached the target; claimed is not asked.
            int done = _m._dayPayoutMilestone.vexmorRow.getInt("day_completed_progress");
            _m.Show(_m._pastBar, _m._pastText, done);
            _m._pastReward.Show(done >= _m.dailyMilestone.target);
        }
    }

    sealed class StateUpcoming : ParentState;
}
