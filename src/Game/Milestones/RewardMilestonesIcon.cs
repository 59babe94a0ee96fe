/*
 * Shows the icon while a scored event runs and lights its alert when a reward can be claimed.
 * detectState stores the running event in _event before it changes state, so StateActive can rely
 * on it not being null. StateActive counts down to the event's end, which marks the state dirty so
 * that detectState looks again, and it follows the track's dispatcher for the alert.
 */
namespace Ridar;

/// <summary>The way to an event with rewards for its score, while one runs. It says how long that lasts, and when a reward is ready.</summary>
public sealed class RewardMilestonesIcon : SharedFeatureIconBase
{
    [Field] SceneObject _readyAlert;
    [Field] Countdown _timer;

    RewardMilestonesSync.RewardMilestoneDispatcher? _dispatcher;
    TypeRow? _event;

    public override SceneObject? alert => _readyAlert;

    public override void tapOpenModal()
    {
        if (_event != null)
            ModalRewardMilestones.Make(_event);
    }

    public override bool isIconLocked() => false;

    public override void detectState()
    {
        _event = ScoredEvent.Running;
        ShowIn(_event != null);
        toState(_event == null ? typeof(StateOff) : typeof(StateActive));
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        Follow(Game.Me!.getRowSet(ScoredEvent.Ladders));
        setStateDirty();
    }

    sealed class StateOff : MonoState<RewardMilestonesIcon>;

    sealed class StateActive : MonoState<RewardMilestonesIcon>
    {
        public override void enter(Map? parameters = null)
        {
            _m._timer.countTo(ScoredEvent.End(ScoredEvent.LadderOf(_m._event!)), _m.setStateDirty);
            // Off until the dispatcher answers, which may be only once the events are known.
            _m._readyAlert.Active = false;
            Context.Get<RewardMilestonesSync>()?.getRewardMilestoneDispatcher(ScoredEvent.LadderOf(_m._event!), Follow);
        }

        public override void exit()
        {
            _m._dispatcher?.onClaimedUpdated -= Show;
            base.exit();
        }

        void Follow(RewardMilestonesSync.RewardMilestoneDispatcher? dispatcher)
        {
            // An answer that comes after exit must not subscribe, as nothing would remove Show
            // again; null means that no running event has the track.
            if (exited || dispatcher == null)
                return;
            _m._dispatcher = dispatcher;
            dispatcher.onClaimedUpdated += Show;
            Show(dispatcher.isReadyForClaim);
        }

        void Show(bool ready) => _m._readyAlert.Active = ready;
    }
}
