namespace Ridar;

/// <summary>What a <see cref="TabController"/> can open.</summary>
public interface ITab
{
    void setActive();
    void setInactive();
    void setController(TabController controller);

    /// <summary>Opens it, as a tap does.</summary>
    void selectTab();
}
