namespace Ridar;

/// <summary>Shows which pair of cards is hidden.</summary>
public sealed class PageController : MonoStateMachine
{
    public abstract class ParentState : MonoState<PageController>;
    public sealed class StateSinglePage : ParentState;

    /// <summary>The second pair is in front.</summary>
    public sealed class StateMultiPageTop : ParentState;

    /// <summary>The first pair is in front.</summary>
    public sealed class StateMultiPageBottom : ParentState;
}
