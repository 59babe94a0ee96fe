namespace Ridar;

/// <summary>The base of what a roll call shows straight from a template.</summary>
public class RollCallModal : MonoModal
{
    /// <param name="close">To be called when it goes away.</param>
    public virtual void init(Map callData, Action? close, object? location) { }
}
