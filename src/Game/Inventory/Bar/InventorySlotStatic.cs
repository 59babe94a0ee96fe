namespace Ridar;

/// <summary>
/// Holds one counter for good: that of a screen which always shows it. Rewards land there as long as it can be seen.
/// </summary>
public sealed class InventorySlotStatic : InventorySlot
{
    static readonly List<InventorySlotStatic> _standing = [];

    [Field] SharedInventory? _startingInventory;

    bool _paused;

    static InventorySlotStatic() => Statics.OnReset(_standing.Clear);

    /// <summary>Those that no window dims or covers.</summary>
    public static IEnumerable<InventorySlotStatic> InFront => _standing.Where(static slot => slot.slotFilled && IsInFront(slot.Object));

    /// <summary>Whether players see another counter for the same, of whatever screen.</summary>
    public static bool IsCountedInFront(SharedInventory inventory)
    {
        foreach (AtoBReceiverAnimator receiver in AtoBReceiverAnimator.atoBReceivers)
            if (receiver != inventory.receiver && receiver.receiverTransform.IsLive && receiver.checkReceivers(inventory.counted) &&
                receiver.Object.GetAbove<SharedInventory>() != null && IsInFront(receiver.Object))
                return true;
        return false;
    }

    static bool IsInFront(SceneObject counter)
    {
        MonoModal? its = counter.GetAbove<MonoModal>();
        for (int i = MonoModal.OpenModals.Count - 1; i >= 0 && MonoModal.OpenModals[i] != its; i--)
            if (MonoModal.OpenModals[i].blocker is { isDimming: true } || MonoModal.OpenFullscreenModals.Contains(MonoModal.OpenModals[i]))
                return false;
        return true;
    }

    /// <summary>Lets the counter wait until it is told to go on.</summary>
    public void pauseUpdates(bool pause)
    {
        _paused = pause;
        Follow();
    }

    public override void addPayout(long value)
    {
        base.addPayout(value);
        Follow();
    }

    protected override void afterUpdate()
    {
        base.afterUpdate();
        Follow();
    }

    void Follow()
    {
        if (slotFilled)
            _inventory!.listenForUpdates = !_paused && IsAtRest;
    }

    protected override void Start()
    {
        if (_startingInventory != null)
            setInventory(_startingInventory, pauseUpdates: false);
    }

    protected override void OnEnable() => _standing.Add(this);

    protected override void OnDisable() => _standing.Remove(this);
}
