namespace Ridar;

/// <summary>What is on its way to the slots by one payout. When its first piece has landed, the counters go up.</summary>
public sealed class InventoryBarUpdateRequest(List<InventorySlot> slots)
{
    /// <summary>The first piece has landed.</summary>
    public bool updated { get; private set; }

    /// <summary>Counters of the screen that no window covers any more take over from those that have slid in beside them, or would. What flies already goes there too.</summary>
    public void landInFront()
    {
        foreach (InventorySlotStatic standing in InventorySlotStatic.InFront)
            if (slots.FindIndex(slot => slot is InventorySlotAnimated { slotPendingUpdates: true } && slot.inventory!.counted == standing.inventory!.counted) is >= 0 and var at)
            {
                SharedInventory left = slots[at].inventory!;
                standing.addPayout(slots[at].handOver());
                slots[at] = standing;
                if (left.receiver is { } from && standing.inventory!.receiver is { } to)
                    left.Object.WorldPosition += to.receiverTransform.WorldPosition - from.receiverTransform.WorldPosition;
            }
    }

    /// <param name="onComplete">Comes when all of them have left the screen again.</param>
    public void updateSlots(float duration, Action? onComplete = null)
    {
        if (updated)
            return;
        updated = true;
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
