namespace Ridar;

public abstract partial class MonoStateMachine
{
    MonoStateMachine? _bindingTarget;
    Type? _bindingDefaultState;
    Dictionary<Type, Type> _bindingMap = [];

    /// <summary>
    /// Follows another machine: each of its states (the exact class) leads to one of this machine's, and, when a default is
    /// given, any other state to that.
    /// </summary>
    protected void bindToStateMachine(MonoStateMachine otherMachine, Type? defaultState, Dictionary<Type, Type> bindMap)
    {
        Unbind();
        (_bindingTarget, _bindingDefaultState, _bindingMap) = (otherMachine, defaultState, bindMap);
        otherMachine.onStateChanged += bindingStateChange;
        if (otherMachine.state is { } current && bindMap.TryGetValue(current.GetType(), out Type? mapped))
            toState(mapped);
    }

    void bindingStateChange(MonoState newState, MonoState? oldState)
    {
        if ((_bindingMap.GetValueOrDefault(newState.GetType()) ?? _bindingDefaultState) is { } mapped)
            toState(mapped);
    }

    void Unbind()
    {
        if (_bindingTarget != null)
            _bindingTarget.onStateChanged -= bindingStateChange;
        _bindingTarget = null;
    }
}
