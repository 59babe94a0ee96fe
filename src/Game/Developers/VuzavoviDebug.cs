namespace Ridar;

/// <summary>An entry of the developers' menu, which tries one service of the game.</summary>
public abstract class VuzavoviDebug : Component
{
    /// <param name="data">What the entry's row in the table of templates says beside its path.</param>
    public abstract void initialize(Map? data);

    /// <summary>The menu is about to be shown.</summary>
    public virtual void onOpen() { }

    public virtual void onClose() { }

    protected void CloseMenu() => Object.GetAbove<DebugMenuController>()?.close();
}
