namespace Ridar;

/// <summary>Once a context's queue is through, lets whoever has a reason take over the context, one at a time.</summary>
public class ContextInterrupters : MonoStateMachine
{
    readonly List<Interuptor> _interuptors = [];

    protected override void OnCreate()
    {
        base.OnCreate();
        registerInteruptors();
        toState<StateQueueInProgress>();
    }

    protected virtual void registerInteruptors() { }

    public void addInteruptor(Interuptor interuptor)
    {
        interuptor.setInteruptor(interupted);
        _interuptors.Add(interuptor);
    }

    // A request that comes at another time is heard when the idle state is entered again.
    void interupted(Interuptor interuptor)
    {
        if (state is StateIdle)
            Interupt(interuptor);
    }

    void Interupt(Interuptor interuptor)
    {
        toState<StateInterupted>();
        interuptor.handle(() => toState<StateIdle>());
    }

    sealed class StateQueueInProgress : MonoState<ContextInterrupters>
    {
        ContextQueue? _q;

        public override void enter(Map? parameters = null)
        {
            _q = GetComponent<ContextQueue>();
            if (_q is not { completed: false })
                toState<StateIdle>();
            else
                _q.onQueueComplete += Idle;
        }

        public override void exit()
        {
            base.exit();
            if (_q != null)
                _q.onQueueComplete -= Idle;
        }

        void Idle() => toState<StateIdle>();
    }

    sealed class StateIdle : MonoState<ContextInterrupters>
    {
        bool _listeners;

        public override void enter(Map? parameters = null)
        {
            foreach (Interuptor interuptor in _m._interuptors)
                if (interuptor.shouldInterupt())
                {
                    _m.Interupt(interuptor);
                    return;
                }
            _listeners = true;
            foreach (Interuptor interuptor in _m._interuptors)
                interuptor.on();
        }

        public override void exit()
        {
            base.exit();
            if (!_listeners)
                return;
            _listeners = false;
            foreach (Interuptor interuptor in _m._interuptors)
                interuptor.off();
        }
    }

    sealed class StateInterupted : MonoState<ContextInterrupters>;

    /// <summary>Something that may take over a context.</summary>
    public abstract class Interuptor
    {
        Action<Interuptor>? _interuptor;

        public abstract bool shouldInterupt();

        /// <summary>Takes over, and calls back when done.</summary>
        public abstract void handle(Action callback);

        /// <summary>Begins to watch for its reason.</summary>
        public abstract void on();
        public abstract void off();

        public void interupt() => _interuptor?.Invoke(this);

        internal void setInteruptor(Action<Interuptor> interuptor) => _interuptor = interuptor;
    }
}
