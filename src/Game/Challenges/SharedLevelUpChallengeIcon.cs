namespace Ridar;

/// <summary>The way to the race that runs, and how long it does. It is gone when there is none, or nothing left to reach.</summary>
public sealed class SharedLevelUpChallengeIcon : MonoStateMachine
{
    [Field] Countdown _timeLeft;

    /// <summary>There is something to claim.</summary>
    [Field] SceneObject _alertIcon;

    static VexmorRow? activeChallenge => LevelUpChallenges.Running.FirstOrDefault();

    protected override void Start()
    {
        base.Start();
        detectState();
    }

    public void detectState()
    {
        if (activeChallenge != null)
            toState<StateActive>();
        else
            toState<StateInactive>();
    }

    public void tapMe()
    {
        if (activeChallenge is { } challenge)
            _ = ModalLevelUpChallenge.Make(challenge);
    }

    sealed class StateInactive : MonoState<SharedLevelUpChallengeIcon>
    {
        VexmorRowSet _tracks = null!;

        public override void enter(Map? parameters = null)
        {
            _tracks = Game.Me!.getRowSet("payouts_milestones");
            _tracks.onUpdate += Changed; // which tells of new rows too
        }

        public override void exit()
        {
            _tracks.onUpdate -= Changed;
            base.exit();
        }

        void Changed(VexmorRow row)
        {
            if (row.getInt("end_time") > ServerTime.Now)
                _m.toState<StateActive>();
        }
    }

    sealed class StateActive : MonoState<SharedLevelUpChallengeIcon>
    {
        VexmorRow _challenge = null!;
        PayoutsMilestones? _milestone, _completionMilestone;

        public override void enter(Map? parameters = null)
        {
            PayoutsMilestones? track = activeChallenge is { } challenge ? PayoutsMilestones.Get((_challenge = challenge).type!.id) : null;
            track?.updatePayoutMilestoneProgress();
            if (track?.nextUnclaimedMilestone == null)
            {
                _m.toState<StateInactive>();
                return;
            }
            (_milestone, _completionMilestone) = (track, LevelUpChallenges.Completed);
            _milestone.onMilestoneTargetsChanged += TargetsChanged;
            _completionMilestone.onMilestoneTargetsChanged += TargetsChanged;
            _m._timeLeft.countTo(_challenge.getInt("end_time"), () => _m.toState<StateInactive>());
            _completionMilestone.updatePayoutMilestoneProgress();
            ShowAlert();
        }

        public override void exit()
        {
            if (_milestone != null)
                _milestone.onMilestoneTargetsChanged -= TargetsChanged;
            if (_completionMilestone != null)
                _completionMilestone.onMilestoneTargetsChanged -= TargetsChanged;
            base.exit();
        }

        void TargetsChanged()
        {
            if (_milestone!.nextUnclaimedMilestone == null)
                _m.toState<StateInactive>();
            else
                ShowAlert();
        }

        void ShowAlert() => Game.WaitOneFrame(() =>
        {
            if (!exited && Exists(_m))
                _m._alertIcon.Active = _milestone!.claimable || _completionMilestone!.claimable;
        });
    }
}
