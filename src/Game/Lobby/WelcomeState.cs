namespace Ridar;

/// <summary>The welcome screen is a window of its own, so its context has nothing to do.</summary>
public sealed class WelcomeState : ContextState
{
    public override void ready() { }
}
