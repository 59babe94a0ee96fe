namespace Ridar;

public abstract partial class MonoStateMachine
{
    /// <summary>The base of every state of a component machine.</summary>
    public abstract class MonoState
    {
        MonoStateMachine? _machine;

        /// <summary>The machine has left this state, or is gone.</summary>
        public bool exited { get; private set; }

        public SceneObject? transform => _machine?.Object;
        public SceneObject? stateGameObject => _machine?.stateGameObject;

        public virtual void enter(Map? parameters = null) { }
        public virtual void frameUpdate() { }
        public virtual void fixedStep() { }

        /// <summary>Overrides call this too.</summary>
        public virtual void exit() => exited = true;

        public T machine<T>() where T : MonoStateMachine => (T)_machine!;

        public T? GetComponent<T>() where T : class => _machine?.Get<T>();

        internal void setMachine(MonoStateMachine? machine) => _machine = machine;

        protected T? toState<T>(Map? parameters = null) where T : MonoState => _machine?.toState<T>(parameters);
    }

    /// <summary>A state that knows its machine's class.</summary>
    public abstract class MonoState<TMachine> : MonoState where TMachine : MonoStateMachine
    {
        protected TMachine _m => machine<TMachine>();
    }

    /// <summary>A state that looks at the time when it begins and each second from then on.</summary>
    public abstract class TickingState<TMachine> : MonoState<TMachine> where TMachine : MonoStateMachine
    {
        TickingTimer? _timer;

        protected abstract void Tick();

        public override void enter(Map? parameters = null)
        {
            _timer = new(1, Tick);
            Tick(); // which may leave the state at once
        }

        public override void exit()
        {
            base.exit();
            _timer?.dispose();
        }
    }
}
