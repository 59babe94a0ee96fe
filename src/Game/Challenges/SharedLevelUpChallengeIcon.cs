/*
 * Switches an icon between two states, by whether a race runs and has a level left to claim. While
 * inactive it waits for a row of payouts_milestones whose end_time lies ahead; while active it
 * counts down to the race's end and looks again whenever the same row set has changed. Each state
 * subscribes in enter and unsubscribes in exit, so the handlers of one don't act in the other.
 */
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
        VexmorRowSet _tracks = null!;
        VexmorRow _challenge = null!;
        PayoutsMilestones _milestone = null!;

        public override void enter(Map? parameters = null)
        {
            _tracks = Game.Me!.getRowSet("payouts_milestones"); // the player's level stands there, too
            _tracks.OnFrameAfterChange += Look;
            // Looked up anew, because Changed goes by the end_time of whichever row was updated,
            // and that row need not belong to a race.
            if (activeChallenge is not { } challenge)
            {
                _m.toState<StateInactive>();
                return;
            }
            (_challenge, _milestone) = (challenge, PayoutsMilestones.Get(challenge.type!.id));
            // The end is passed as a function, since claimed levels can move end_time while the
            // countdown runs.
            _m._timeLeft.countTo(() => challenge.getInt("end_time"), () => _m.toState<StateInactive>());
            Look();
        }

        public override void exit()
        {
            _tracks.OnFrameAfterChange -= Look;
            base.exit();
        }

        /// <summary>
        /// Both tracks bring their targets up to date before nextUnclaimedMilestone and claimable
        /// are read. A race not yet seen raises the alert too, as its boost is still to be taken.
        /// </summary>
        void Look()
        {
            _milestone.updateMilestoneTargets();
            LevelUpChallenges.Completed.updateMilestoneTargets();
            if (_milestone.nextUnclaimedMilestone == null)
                _m.toState<StateInactive>();
            else
                _m._alertIcon.Active = _challenge.getInt("seen") == 0 || _milestone.claimable || LevelUpChallenges.Completed.claimable;
        }
    }
}
