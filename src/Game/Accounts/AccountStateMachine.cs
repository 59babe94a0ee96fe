namespace Ridar;

/// <summary>An account in the list: linked, or not yet.</summary>
public sealed class AccountStateMachine : MonoStateMachine
{
    public sealed class FBUnlinked : MonoState;

    public sealed class FBLinked : MonoState;

    public sealed class AppleUnlinked : MonoState;

    public sealed class AppleLinked : MonoState;
}
