namespace Ridar;

/// <summary>Says of a piece that the player doesn't have it yet, or that it is the last one of its picture.</summary>
public sealed class PuzzleTagState : MonoStateMachine
{
    protected override void OnCreate()
    {
        base.OnCreate();
        toState<StateNew>();
    }

    public void setState(bool isLast)
    {
        if (isLast)
            toState<StateLast>();
        else
            toState<StateNew>();
    }

    public sealed class StateNew : MonoState<PuzzleTagState>;
    public sealed class StateLast : MonoState<PuzzleTagState>;
}
