namespace Ridar;

/// <summary>What is on its way to the slots by one payout. When its first piece has landed, the counters go up.</summary>
public sealed class InventoryBarUpdateRequest(List<InventorySlot> slots)
{
    bool _updated;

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
