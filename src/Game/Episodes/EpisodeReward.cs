namespace Ridar;

/// <summary>How far the reward of an episode is; its item has the rest.</summary>
public sealed class EpisodeReward : MonoStateMachine
{
    /// <summary>The pieces are still being found.</summary>
    public sealed class StateProgress : MonoState;

    /// <summary>All are there, and it is celebrated and paid.</summary>
    public sealed class StateCompleting : MonoState;

    public sealed class StateComplete : MonoState;
}
