namespace Ridar;

/// <summary>What is on its way to the slots by one payout. When its first piece has landed, the counters go up.</summary>
public sealed class InventoryBarUpdateRequest(List<InventorySlot> slots)
{
    bool _updated;

    /// <summary>Counters of the screen that no window covers any more take over from those that would slide in beside them.</summary>
    public void landInFront()
    {
        foreach (InventorySlotStatic standing in InventorySlotStatic.InFront)
            if (slots.FindIndex(slot => slot is InventorySlotAnimated { slotPendingUpdates: true } && slot.inventory!.counted == standing.inventory!.counted) is >= 0 and var at)
            {
                standing.addPayout(slots[at].handOver());
                slots[at] = standing;
            }
    }

    /// <param name="onComplete">Comes when all of them have left the screen again.</param>
    public void updateSlots(float duration, Action? onComplete = null)
    {
        if (_updated)
            return;
        _updated = true;
        float wait = 0;
        foreach (InventorySlot slot in slots)
            if (Exists(slot))
            {
                slot.updateInventoryValue(duration);
                if (slot is InventorySlotAnimated animated && animated.autoAnimateOffScreenDelay > wait)
                    wait = animated.autoAnimateOffScreenDelay + animated.tweenDuration;
            }
        if (onComplete != null)
            Game.DelayedCallback(onComplete, duration + wait);
    }
}
