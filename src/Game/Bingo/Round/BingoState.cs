namespace Ridar;

/// <summary>
/// Carries one round from its start until the player leaves. Everybody who has work to do in a state claims it when
/// <see cref="onSetStateThreads"/> is raised, and releases it when done; when nobody holds the state any more, the next one
/// begins. A state without claims passes at once.
/// </summary>
public sealed class BingoState : ContextState
{
    /// <summary>A state is being entered: the moment to claim it.</summary>
    public event Action? onSetStateThreads;

    public override void ready() => toState<StateWaitingForBingoBegin>();

    public void requestQuit()
    {
        if (state is not StateQuit)
            toState<StateQuit>();
    }

    /// <summary>The last shots are over, whatever was still offered.</summary>
    internal void endShots()
    {
        if (state is StateAdditionalDaubs)
            toState<StateWaitingBingoEnd>();
    }

    public abstract class ParentState : MonoState<BingoState>
    {
        int _threads;
        bool _entering, _threadsComplete;

        /// <summary>Everybody is asked before the state may end, so nobody is asked about the next one twice.</summary>
        public override void enter(Map? parameters = null)
        {
            _entering = true;
            _m.onSetStateThreads?.Invoke();
            _entering = false;
            checkThreads();
        }

        /// <summary>Somebody else holds it, too, than the one who asks.</summary>
        public bool isHeldByOthers => _threads > 1;

        /// <summary>Holds the state until the returned action is called.</summary>
        public Action addThread()
        {
            _threads++;
            return endThread;
        }

        public void checkThreads()
        {
            if (_threads != 0 || _threadsComplete || _entering || exited)
                return;
            _threadsComplete = true;
            handleThreadsComplete();
        }

        protected virtual void endThread()
        {
            if (exited || _threads == 0)
                return;
            _threads--;
            checkThreads();
        }

        protected abstract void handleThreadsComplete();
    }

    public abstract class ParentState<TNext> : ParentState where TNext : ParentState
    {
        protected override void handleThreadsComplete() => toState<TNext>();
    }

    public abstract class LastState : ParentState
    {
        protected override void handleThreadsComplete() { }
    }

    public sealed class StateWaitingForBingoBegin : ParentState<StatePregame>;
    public sealed class StatePregame : ParentState<StateGame>;
    public sealed class StateGame : ParentState<StateAdditionalDaubs>;
    public sealed class StateAdditionalDaubs : ParentState<StateWaitingBingoEnd>;
    public sealed class StateWaitingBingoEnd : ParentState<StateBeforePostGame>;
    public sealed class StateBeforePostGame : ParentState<StatePostGame>;
    public sealed class StatePostGame : ParentState<StatePostInterstitial>;
    public sealed class StatePostInterstitial : ParentState<StateAfterPostGame>;

    /// <summary>The exit holds it until the context is left.</summary>
    public sealed class StateAfterPostGame : LastState;
    public sealed class StateQuit : LastState;
}
