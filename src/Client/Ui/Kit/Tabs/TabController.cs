/*
 * Switches between tabs and tells each when it opens or closes. A tap runs the tab's own
 * selectTab, which calls the controller's; that opens the new tab, closes the last and raises
 * OnTabSelected.
 */
namespace Ridar;

/// <summary>Keeps one of several tabs open.</summary>
public sealed class TabController
{
    readonly HashSet<ITab> _tabs;
    ITab _currentTab;

    /// <summary>Another one was opened, other than the first.</summary>
    public event Action<ITab>? OnTabSelected;

    TabController(IReadOnlyList<ITab> tabs, ITab selected)
    {
        _tabs = [.. tabs];
        _currentTab = selected;
        foreach (ITab tab in tabs)
        {
            tab.setController(this);
            tab.setInactive();
        }
        selected.setActive();
        // Runs the tab's own actions. The controller's selectTab returns at once, since this tab
        // is already current, so OnTabSelected stays quiet.
        selected.selectTab();
    }

    public static TabController Make(IReadOnlyList<ITab> tabs, ITab selected) => new(tabs, selected);

    public void selectTab(ITab tab)
    {
        if (tab == _currentTab)
            return;
        ITab last = _currentTab;
        // Set before anyone is told, so that a selection made from within these calls compares
        // with the new tab.
        _currentTab = tab;
        tab.setActive();
        last.setInactive();
        OnTabSelected?.Invoke(tab);
    }

    public void addTab(ITab tab, bool selectTab = false)
    {
        if (!_tabs.Add(tab))
        {
            Log.Error($"Trying to add tab named {tab} to shared Tab controller it is already in.");
            return;
        }
        tab.setController(this);
        // Closed first, then opened through the tab itself, so that its own actions run too.
        tab.setInactive();
        if (selectTab)
            tab.selectTab();
    }
}
