namespace Ridar;

/// <summary>A profile is blank until the server has told of its player.</summary>
public sealed class ProfileLoading : MonoStateMachine
{
    public sealed class StateLoading : MonoState<ProfileLoading>;
    public sealed class StateLoaded : MonoState<ProfileLoading>;
}
