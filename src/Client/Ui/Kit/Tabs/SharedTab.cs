namespace Ridar;

/// <summary>A tab of a screen or a list. Its child "on" shows while it is open, and may have the page in it.</summary>
public sealed class SharedTab : Toggle, ITab
{
    /// <summary>A method of the screen: <c>_onSelected="showFriends"</c>.</summary>
    [Field] Call? _onSelected;

    TabController? _controller;

    /// <summary>It was chosen, perhaps once more.</summary>
    public event Action? onSelected;

    public void setActive() => IsOn = true;

    public void setInactive() => IsOn = false;

    public void setController(TabController controller) => _controller = controller;

    public void selectTab()
    {
        _controller?.selectTab(this);
        _onSelected?.On(Object);
        onSelected?.Invoke();
    }

    protected override void Click() => selectTab();
}
