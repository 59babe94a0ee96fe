namespace Ridar;

/// <summary>The round's power-ups: how far they are charged, and what they give.</summary>
public sealed class AnimatedPowerupSelector : Component
{
    [Field] Template _slot;

    readonly Dictionary<BingoPowerups.PowerupSlot, AnimatedPowerupItem> _powerupSlotMap = [];

    public void initialize(IReadOnlyList<BingoPowerups.PowerupSlot> slots, BingoGameInfo info)
    {
        foreach (BingoPowerups.PowerupSlot slot in slots)
        {
            _powerupSlotMap[slot] = _slot.Create(Object).Get<AnimatedPowerupItem>()!;
            _powerupSlotMap[slot].initialize(slot);
        }
    }

    /// <summary>A daub has charged the slots.</summary>
    public void animateDaubEvent(Daub daub)
    {
        foreach (AnimatedPowerupItem item in _powerupSlotMap.Values)
            item.animateProgress();
    }

    public void animatePowerupAvailable(BingoPowerups.Powerup powerup)
    {
        if (powerup.slot != null)
            _powerupSlotMap[powerup.slot].animatePowerupAvailable(powerup);
    }

    /// <summary>What a tap on the first slot does.</summary>
    public void useFirstSlotPowerup() => _powerupSlotMap.Values.First().Tap();

    /// <summary>Nothing is charged any more.</summary>
    public void stopCooldownAnimations() { }

    /// <summary>Gives the place that its effect flies from.</summary>
    public SceneObject animatePowerupUsed(BingoPowerups.Powerup powerup)
    {
        if (powerup.slot == null || !_powerupSlotMap.TryGetValue(powerup.slot, out AnimatedPowerupItem? item))
            return Object;
        item.animatePowerupUsed();
        return item.Object;
    }
}
