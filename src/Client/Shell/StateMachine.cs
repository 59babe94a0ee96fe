namespace Ridar;

/// <summary>A state machine for objects that are no components. Its owner disposes it.</summary>
public abstract class StateMachine
{
    public delegate void StateChange(State newState, State? oldState);

    /// <summary>After every change: the new state, then the old one.</summary>
    public event StateChange? onStateChanged;

    public State? state { get; private set; }

    public T toState<T>() where T : State => (T)toState(typeof(T));

    public State toState(Type newStateType) => toState((State)Activator.CreateInstance(newStateType, nonPublic: true)!);

    /// <summary>Enters the given state and returns it, also when it has already gone on to another.</summary>
    public State toState(State newState)
    {
        State? old = state;
        old?.exit();
        state = newState;
        newState.setMachine(this);
        newState.enter();
        if (state != null)
            onStateChanged?.Invoke(state, old);
        return newState;
    }

    /// <summary>Leaves the current state without telling anybody.</summary>
    public virtual void dispose()
    {
        State? last = state;
        state = null;
        last?.exit();
        last?.setMachine(null);
    }

    public abstract class State
    {
        StateMachine? _machine;

        public bool exited { get; private set; }

        public virtual void enter() { }

        /// <summary>Overrides call this too.</summary>
        public virtual void exit() => exited = true;

        internal void setMachine(StateMachine? machine) => _machine = machine;

        protected T machine<T>() where T : StateMachine => (T)_machine!;

        protected T? toState<T>() where T : State => _machine?.toState<T>();
    }

    /// <summary>A state that knows its machine's class.</summary>
    public abstract class State<T> : State where T : StateMachine
    {
        protected T _m => machine<T>();
    }
}
