/*
 * Watches one group's rule and its active conversions, and reports the group to the sync as
 * pending when the rule can be afforded and a conversion is ready. The constructor makes the
 * conversion listeners first, then sets up its own rule, then raises onSetupComplete so that they
 * check themselves. Later reports from either side run through Progress.
 */
namespace Ridar;

/// <summary>Notices when a group has something to convert.</summary>
public sealed class ItemConversionGroupListener : IDisposable
{
    readonly Dictionary<int, ItemConversionListener> _listeners = [];
    readonly List<ItemConversionListener> _readyConversions = [];
    readonly VexmorMLNode _reqML;

    public event Action? onSetupComplete;

    public ItemConversionGroupListener(ItemConversionSync sync, TypeRow row)
    {
        (this.sync, this.row) = (sync, row);
        foreach (TypeRow conversion in TypeSelect.Select("item_conversions")?.rows ?? [])
            if (conversion.getInt("group") == row.id && conversion.getInt("active") >= 1)
                _listeners.TryAdd(conversion.id, new(this, conversion));
        _reqML = row.getVXM("req_ml");
        _reqML.onProgress += Progress;
        _reqML.activateEvents(sync.scanFrequency);
        onSetupComplete?.Invoke();
        // With two ready conversions and an affordable rule, each Begin reports the group and this
        // call does so again: at least three entries.
        Progress(_reqML);
    }

    public ItemConversionSync sync { get; }
    public TypeRow row { get; }

    /// <summary>Those that have been ready since it began.</summary>
    public IReadOnlyList<ItemConversionListener> readyConversions => _readyConversions;
    public bool available => _reqML.canAfford();

    public void Dispose()
    {
        _reqML.dispose();
        foreach (ItemConversionListener conversion in _listeners.Values)
            conversion.Dispose();
    }

    internal void IsReady(ItemConversionListener conversion)
    {
        if (!_readyConversions.Contains(conversion))
            _readyConversions.Add(conversion);
        Progress(_reqML);
    }

    void Progress(VexmorML? rule)
    {
        // _reqML is still null if a conversion reports while the constructor is making it.
        if (_reqML != null && available && _readyConversions.Count > 0)
            sync.IsPending(this);
    }
}
