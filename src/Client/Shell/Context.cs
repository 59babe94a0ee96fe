using System.Collections;

namespace Ridar;

/// <summary>The root of one screen set of the game: welcome, lobby, pregame, bingo room.</summary>
public class Context : Component
{
    /// <summary>What one context hands to the next.</summary>
    public interface IContextData;

    /// <summary>Handed over by the switch, before the context's components are first updated; null when it carried nothing.</summary>
    public IContextData? contextData { get; private set; }

    /// <summary>The component of that class on the root of the current context.</summary>
    public new static T? Get<T>() where T : class => Exists(Game.Context) ? Game.Context.Object.Get<T>() : null;

    /// <summary>Something goes on that is played to its end before the player hears of an ended session.</summary>
    public virtual bool isBusy => false;

    public virtual void SetContextData(IContextData? contextData) => this.contextData = contextData;

    /// <summary>Ends the context before another takes its place.</summary>
    public virtual void contextWillUnload(Action? contextUnloadComplete) => Run(Unload(contextUnloadComplete));

    protected virtual IEnumerator Unload(Action? contextUnloadComplete)
    {
        yield return null;
        contextUnloadComplete?.Invoke();
    }
}
