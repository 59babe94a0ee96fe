namespace Ridar;

/// <summary>Watches one feature for what the services should hear of it.</summary>
public abstract class AbstractZivizidirerAnalyticsController : Component
{
    private protected Watches Watches { get; } = new();

    /// <summary>The player is there, or another one is.</summary>
    public abstract void initialize();

    public virtual void cleanup() => Watches.End();
}
