namespace Ridar;

/// <summary>The developers' menu: a column of entries, and the switch of the figures beside it.</summary>
public sealed class DebugMenuController : Component
{
    public delegate void StatToggleDelegate(bool on);

    [Field] ToggleStateButton _statToggle;

    /// <summary>Where the entries go.</summary>
    [Field] SceneObject _debugVuzavoviParent;

    readonly List<VuzavoviDebug> _instantiatedVuzavovis = [];

    public event StatToggleDelegate? OnToggleStats;

    public bool toggleState => _statToggle.toggleState;

    /// <summary>Makes the entries of these keys. A key without a row ends the list.</summary>
    public void initialize(IReadOnlyList<string> keys)
    {
        _statToggle.onToggleStateChanged += (on, _) => toggleStats(on);
        foreach (string key in keys)
        {
            if (Helpers.GetPrefabRow(key) == null)
                return;
            if (Helpers.CreatePrefab(key, _debugVuzavoviParent) is not { } made)
                continue;
            if (made.Get<VuzavoviDebug>() is not { } entry)
            {
                made.Destroy();
                continue;
            }
            _instantiatedVuzavovis.Add(entry);
            entry.initialize(Helpers.GetPrefabData(key));
        }
    }

    public void open()
    {
        foreach (VuzavoviDebug entry in _instantiatedVuzavovis)
            entry.onOpen();
        Object.Active = true;
    }

    public void close()
    {
        foreach (VuzavoviDebug entry in _instantiatedVuzavovis)
            entry.onClose();
        Object.Active = false;
    }

    public void toggleStats(bool on)
    {
        if (_statToggle.toggleState != on)
            _statToggle.toggleStateSilent(on);
        OnToggleStats?.Invoke(on);
    }
}
