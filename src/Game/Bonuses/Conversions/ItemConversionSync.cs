namespace Ridar;

/// <summary>Notices what the player has too much of, and lets the server convert it. It stands on the root of a context.</summary>
public sealed class ItemConversionSync : Component
{
    /// <summary>Seconds that at least lie between two looks at a rule.</summary>
    [Field] float _scanFrequency = 5;

    readonly Dictionary<int, ItemConversionGroupListener> _groupListeners = [];
    readonly List<ItemConversionGroupListener> _pendingConversions = [];

    public event Action? onConversionAvailable;

    public float scanFrequency => _scanFrequency;

    /// <summary>Groups that have something to convert, the oldest first. One may stand there more than once.</summary>
    public IReadOnlyList<ItemConversionGroupListener> pendingConversions => _pendingConversions;

    /// <summary>Whether a group of conversions could do something now.</summary>
    public static bool ConversionGroupAvailable(int groupId) =>
        TypeSelect.Select("item_conversion_groups", groupId) is { } group && group.getInt("active") >= 1 && group.getVXM("req_ml").canAfford() &&
        (TypeSelect.Select("item_conversions")?.rows ?? []).Exists(conversion =>
            conversion.getInt("group") == groupId && conversion.getVXM("cost").canAfford() && conversion.getVXM("active_ml").canAfford());

    /// <summary>Begins to watch. Called again, it watches what is new.</summary>
    public void init()
    {
        foreach (TypeRow group in TypeSelect.Select("item_conversion_groups")?.rows ?? [])
            if (group.getInt("client_trigger") == 1 && group.getInt("active") >= 1 && !_groupListeners.ContainsKey(group.id))
                _groupListeners[group.id] = new(this, group);
    }

    public bool hasPendingConversion()
    {
        _pendingConversions.RemoveAll(static group => !group.available);
        return _pendingConversions.Count > 0;
    }

    public ItemConversionGroupListener? getPendingConverion(bool removeListener)
    {
        ItemConversionGroupListener? oldest = _pendingConversions.FirstOrDefault();
        if (oldest != null && removeListener)
            _pendingConversions.RemoveAt(0);
        return oldest;
    }

    public void runPendingConversion(Reply callback)
    {
        if (getPendingConverion(removeListener: true) is { } group)
            _ = new ServerBase.ItemConversionsRunGroup(group.row.id, callback, getGroupInfo: false, mergePayouts: false);
    }

    /// <summary>Shows one result, if its group wants that. The action comes when the player has seen it.</summary>
    public async void displayConversionResult(ItemConversionDisplay display, Action onClose)
    {
        if (display.itemConversionGroup is { } group && group.getString("payout_mode") == ItemConversionDisplay.InWindow)
        {
            AnalyticsManager.LogEvent("itemConversionRunGroup", new Map().AnalyticsDeltas(display.itemsAquired));
            await ModalItemsConverted.Make(modal => modal.init(group, display.itemsConverted, display.itemsCharged, display.itemsAquired, null), group.getString("payout_info"),
                modal => modal.setLayer(display.itemConversionLayer));
        }
        onClose();
    }

    internal void IsPending(ItemConversionGroupListener group)
    {
        _pendingConversions.Add(group);
        onConversionAvailable?.Invoke();
    }

    protected override void OnDestroy()
    {
        foreach (ItemConversionGroupListener group in _groupListeners.Values)
            group.Dispose();
    }
}
