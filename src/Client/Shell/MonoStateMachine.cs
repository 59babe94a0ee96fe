using System.Reflection;

namespace Ridar;

/// <summary>
/// A component that is always in one state. States are classes nested in the machine's own class, made fresh for every
/// change; a child object called like a state shows while that state lasts.
/// <code>
/// sealed class Door : MonoStateMachine
/// {
///     protected override void OnCreate() { base.OnCreate(); toState&lt;StateShut&gt;(); }
///
///     sealed class StateShut : MonoState&lt;Door&gt;
///     {
///         public override void enter(Map? parameters = null) => _m.ring();
///     }
/// }
/// </code>
/// What a state has begun may end after the state was left: late callbacks ask <see cref="MonoState.exited"/> first.
/// </summary>
public abstract partial class MonoStateMachine : Component, ITemplateDefaults
{
    public delegate void StateChange(MonoState newState, MonoState? oldState);

    [Field] protected List<SceneObject>? _stateObjects;

    MonoState? _state;
    Hook? _beforeStateChange;

    /// <summary>After every change: the new state, then the old one.</summary>
    public event StateChange? onStateChanged;

    public MonoState? state => _state;

    /// <summary>The children that show one after the other, named after the states that they belong to.</summary>
    public IReadOnlyList<SceneObject> stateObjects => _stateObjects ?? [];

    /// <summary>The state child that was shown last.</summary>
    public SceneObject? stateGameObject { get; private set; }

    /// <summary>May hold back or refuse any change. Once it was asked for, changes no longer return the new state.</summary>
    public Hook hookBeforeStateChange => _beforeStateChange ??= new();

    /// <summary>Unless a template lists them, the state children are those that are called like a state.</summary>
    public virtual void FillDefaults()
    {
        if (_stateObjects != null)
            return;
        foreach (SceneObject child in Object.Children)
            if (child.Name.StartsWith("State", StringComparison.Ordinal) && StateNamed(child.Name) != null)
                (_stateObjects ??= []).Add(child);
    }

    /// <summary>Enters a new state of that class and returns it, unless it has already gone on to another.</summary>
    public T? toState<T>(Map? parameters = null) where T : MonoState => toState(typeof(T), parameters) as T;

    public MonoState? toState(Type t, Map? parameters = null)
    {
        if (_beforeStateChange == null)
            return performStateChange(t, parameters);
        _beforeStateChange.run(goOn =>
        {
            if (goOn)
                performStateChange(t, parameters);
        });
        return null;
    }

    public MonoState? toStateByName(string className, Map? parameters = null) =>
        toState(StateNamed(className) ?? throw new ArgumentException($"{GetType().Name} has no state '{className}'."), parameters);

    public MonoState? toStateByIndex(int index, Map? parameters = null) =>
        index >= 0 && index < _stateObjects?.Count ? toStateByName(_stateObjects[index].Name, parameters) : null;

    /// <summary>Shows only the child of that name and enters nothing: for a look at a template without the game.</summary>
    public void toStateEditor(string className) => updateStateObjects(className);

    /// <summary>The state of that name: the machine's own, or else one that it inherits.</summary>
    Type? StateNamed(string name)
    {
        for (Type? machine = GetType(); machine != null; machine = machine.BaseType)
            if (machine.GetNestedType(name, BindingFlags.Public | BindingFlags.NonPublic) is { } type && type.IsSubclassOf(typeof(MonoState)))
                return type;
        return null;
    }

    MonoState? performStateChange(Type t, Map? parameters)
    {
        if (!Exists(this))
            return null; // asked by something that ended too late
        var next = (MonoState)Activator.CreateInstance(t, nonPublic: true)!;
        MonoState? old = _state;
        old?.exit();
        _state = next;
        next.setMachine(this);
        updateStateObjects(t.Name);
        next.enter(parameters);
        if (_state != null) // the change may have ended the machine
            onStateChanged?.Invoke(_state, old);
        return _state ?? next;
    }

    void updateStateObjects(string name)
    {
        if (_stateObjects == null)
            return;
        foreach (SceneObject child in _stateObjects)
        {
            if (child.Name == name)
                stateGameObject = child;
            child.Active = child.Name == name;
        }
    }

    protected override void OnCreate()
    {
        foreach (SceneObject child in _stateObjects ?? [])
            child.Active = false;
    }

    protected override void OnEnable()
    {
        if (_state != null)
            updateStateObjects(_state.GetType().Name);
    }

    protected override void Update() => _state?.frameUpdate();

    protected override void FixedStep() => _state?.fixedStep();

    protected override void OnDestroy()
    {
        Unbind();
        MonoState? last = _state;
        _state = null;
        last?.exit();
        last?.setMachine(null);
    }
}
