namespace Ridar;

/// <summary>What stands behind the treasure of each boost level.</summary>
public sealed class BoostLook : MonoStateMachine
{
    static readonly Type[] _levels = [typeof(StateClassic), typeof(StateSuper), typeof(StateMega), typeof(StateEpic), typeof(StateLegendary), typeof(StateMythic)];

    /// <summary>A level from 1 on; others leave it as it is.</summary>
    public void Show(int level)
    {
        if (level >= 1 && level <= _levels.Length)
            toState(_levels[level - 1]);
    }

    sealed class StateClassic : MonoState<BoostLook>;

    sealed class StateSuper : MonoState<BoostLook>;

    sealed class StateMega : MonoState<BoostLook>;

    sealed class StateEpic : MonoState<BoostLook>;

    sealed class StateLegendary : MonoState<BoostLook>;

    sealed class StateMythic : MonoState<BoostLook>;
}
