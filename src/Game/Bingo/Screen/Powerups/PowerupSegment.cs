namespace Ridar;

/// <summary>One charge of a slot.</summary>
public sealed class PowerupSegment : MonoStateMachine
{
    public sealed class StateActive : MonoState;

    public sealed class StateInActive : MonoState;
}
