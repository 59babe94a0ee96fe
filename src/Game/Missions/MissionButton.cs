namespace Ridar;

/// <summary>The button of a mission. It has a face for each of its states.</summary>
public sealed class MissionButton : MonoStateMachine
{
    public sealed class StateInProgress : MonoState<MissionButton>;
    public sealed class StateCanClaim : MonoState<MissionButton>;
    public sealed class StateClaiming : MonoState<MissionButton>;
    public sealed class StateButtonClaimed : MonoState<MissionButton>;
}
