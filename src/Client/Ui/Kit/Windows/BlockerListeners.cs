namespace Ridar;

/// <summary>Lets a shade with a way out of its own know when to begin it.</summary>
public sealed class BlockerListeners : Component
{
    public Action? onAnimateOut;

    public void animateOut() => onAnimateOut?.Invoke();
}
