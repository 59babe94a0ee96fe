namespace Ridar;

/// <summary>
/// Holds a counter while rewards for it are on their way. What was paid stands in the player's rows long before it lands, so the
/// counter shows what there is without all that is still to come: whatever overlaps or comes late, it ends at what the player has.
/// </summary>
public class InventorySlot : Component
{
    /// <summary>Lower ones are filled first.</summary>
    [Field] int _priority;

    readonly Queue<long> _payoutValues = new();
    protected readonly Threader _updateThreads = new();
    protected SharedInventory? _inventory;

    public SharedInventory? inventory => _inventory;
    public int slotPriority => _priority;
    public bool slotFilled => Exists(_inventory);

    /// <summary>Something has yet to land.</summary>
    public bool slotPendingUpdates => _payoutValues.Count > 0;

    /// <summary>Nothing lands, and nothing is being counted.</summary>
    protected bool IsAtRest => _payoutValues.Count == 0 && _updateThreads.isThreadClear;

    /// <param name="pauseUpdates">Whether the counter waits for what lands, instead of following its data.</param>
    public virtual void setInventory(SharedInventory inventory, bool pauseUpdates)
    {
        _inventory = inventory;
        inventory.listenForUpdates = !pauseUpdates;
        inventory.hideInventory(false);
    }

    /// <summary>So much is on its way.</summary>
    public virtual void addPayout(long value)
    {
        if (!slotFilled)
            return;
        _payoutValues.Enqueue(value);
        if (_inventory!.getDisplayedValue() > Landed)
            _inventory.hardSetValue(Landed, PolishingTextTween.AnimationMode.Never);
    }

    /// <summary>The next of them lands elsewhere.</summary>
    public long handOver()
    {
        long value = _payoutValues.Dequeue();
        if (IsAtRest)
            emptySlot();
        return value;
    }

    /// <summary>The next of them lands.</summary>
    public virtual void updateInventoryValue(float duration)
    {
        if (!slotFilled || !_payoutValues.TryDequeue(out _))
            return;
        _updateThreads.claim();
        _inventory!.hardSetValue(Landed, PolishingTextTween.AnimationMode.Always, afterUpdate, duration);
    }

    /// <summary>The counter has come to what has landed.</summary>
    protected virtual void afterUpdate() => _updateThreads.release();

    /// <summary>It can't be seen any more, and is free as soon as all is counted.</summary>
    public void vanish()
    {
        if (IsAtRest)
            emptySlot();
        else
            _inventory!.hideInventory();
    }

    public void clearUpdateQueue() => _payoutValues.Clear();

    public virtual void emptySlot()
    {
        if (!slotFilled)
            return;
        _inventory!.hideInventory();
        _inventory.listenForUpdates = true;
        _inventory.updateDisplayValue();
        _inventory = null;
    }

    /// <summary>What the player has without what is still on its way.</summary>
    long Landed => Math.Max(0, _inventory!.getCurrentValue() - _payoutValues.Sum());
}
