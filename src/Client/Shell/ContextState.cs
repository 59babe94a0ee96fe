namespace Ridar;

/// <summary>The state machine of a context: waits for the context's queue, then becomes ready.</summary>
public abstract class ContextState : MonoStateMachine
{
    protected override void OnCreate()
    {
        base.OnCreate();
        toState<StateContextQueue>();
    }

    /// <summary>Enters the context's first working state.</summary>
    public abstract void ready();

    protected sealed class StateContextQueue : MonoState<ContextState>
    {
        ContextQueue? _mq;

        public override void enter(Map? parameters = null)
        {
            _mq = GetComponent<ContextQueue>();
            if (_mq is not { completed: false })
                _m.ready();
            else
                _mq.onQueueComplete += mqComplete;
        }

        public override void exit()
        {
            base.exit();
            if (_mq != null)
                _mq.onQueueComplete -= mqComplete;
        }

        void mqComplete() => _m.ready();
    }
}
