namespace Ridar;

/// <summary>Puts the tabs below it together, or those that its template lists. The one that is on is open first.</summary>
public sealed class SharedTabGroup : Component
{
    [Field] List<SharedTab> _tabs = [];
    [Field] SharedTab? _defaultTab;

    /// <summary>Off for screens that fill themselves before.</summary>
    [Field] bool initializeOnStart = true;

    public TabController? controller { get; private set; }

    public void initialize()
    {
        List<SharedTab> tabs = _tabs.Count > 0 ? _tabs : Object.GetAllBelow<SharedTab>();
        if (tabs.Count > 0)
            controller = TabController.Make(tabs, _defaultTab ?? tabs.Find(static tab => tab.IsOn) ?? tabs[0]);
    }

    protected override void Start()
    {
        if (initializeOnStart && controller == null)
            initialize();
    }
}
