/*
 * Builds one progress item per slot and passes the round's events on to the item of the slot
 * concerned. A daub refreshes the fill of all items; a new power-up is either requested at once,
 * when AutoPowerup is on, or shown in its slot and then handled by Offered. Using one empties its
 * slot and stops the tutorial pointer, which runs on a timer held here. Call initialize before the
 * rest, because it fills the map that they look slots up in.
 */
using static Ridar.BingoPowerups;

namespace Ridar;

/// <summary>The round's power-ups: how far their slots are charged, and what they offer. The rules are the round's.</summary>
public sealed class AnimatedPowerupSelector : Component
{
    [Field] SceneObject _slotHolder;
    [Field] SharedAutoPowerUps? _autoPowerUpToggle;
    [Field] Sound? _powerUpAvailableSfx;

    readonly Dictionary<PowerupSlot, VuzavoviPowerUpProgress> _powerupSlotMap = [];
    VuzavoviPowerUpProgress? _primaryProgress;
    BingoGameInfo _info = null!;
    TickingTimer? _tapigatorTimer;

    /// <summary>The first slot, for whoever explains it.</summary>
    public SceneObject primarySlot => _primaryProgress?.Object ?? Object;

    protected override void Start()
    {
        if (_autoPowerUpToggle != null)
            _autoPowerUpToggle.afterAutoPowerupsToggled += handleAutoToggled;
    }

    public void initialize(IReadOnlyList<PowerupSlot> slots, BingoGameInfo info)
    {
        _info = info;
        // A slot whose prefab yields no item gets no entry in the map, which is why later lookups
        // allow for a missing slot.
        foreach (PowerupSlot slot in slots)
            if (Helpers.CreatePrefab<VuzavoviPowerUpProgress>(slot.vuzavoviPrefab, _slotHolder) is { } item)
            {
                item.initialize(slot);
                _powerupSlotMap[slot] = item;
                // The first item that was really created becomes the primary one, even if an
                // earlier slot gave none.
                _primaryProgress ??= item;
            }
        _autoPowerUpToggle?.initialize(info);
        Object.Active = _powerupSlotMap.Count > 0;
    }

    /// <summary>A daub has charged the slots.</summary>
    public void animateDaubEvent(Daub daub) => animatePowerupProgress();

    public void animatePowerupProgress()
    {
        // A banked power-up counts as full whatever the charge says; otherwise 3 of 12 gives 0.25.
        foreach ((PowerupSlot slot, VuzavoviPowerUpProgress item) in _powerupSlotMap)
            item.animateProgress(slot.bankedPowerups > 0 ? 1 : slot.chargeEarned / (float)slot.chargePerPowerup);
    }

    public Sequence animatePowerupAvailable(Powerup powerup)
    {
        if (BingoGameInfo.AutoPowerup)
            powerup.requestUse();
        // Nothing is shown for a power-up requested on the spot, but callers still get an empty
        // sequence to chain.
        if (BingoGameInfo.AutoPowerup || powerup.slot == null || !_powerupSlotMap.TryGetValue(powerup.slot, out VuzavoviPowerUpProgress? item))
            return new();
        return new Sequence().Owner(this).Append(item.animatePowerupAvailable(powerup)).InsertSound(0, _powerUpAvailableSfx).Append(() => Offered(powerup));
    }

    void Offered(Powerup powerup)
    {
        if (_info.usesPowerups)
        {
            // Runs once the entrance has played. One that costs something is left for the player
            // to tap, so nothing is spent unasked.
            if (!powerup.useBuyCost)
                powerup.requestUse();
        }
        else if (BingoGameInfo.ShowPowerupAvailableFTUE && !ZEMBTutorials.IsActive(Constants.Tutorial.MainFtue.Key))
        {
            _tapigatorTimer?.dispose();
            _tapigatorTimer = new(Helpers.settingFloat("ftue_power_up_tapigator_delay"), PointAtPowerup);
        }
    }

    void PointAtPowerup()
    {
        // Also covers an empty slot. The timer is disposed only once there is an unused power-up
        // to point at.
        if (_primaryProgress?.powerup is not { powerup.used: false })
            return;
        _tapigatorTimer!.dispose();
        SharedTapigator.GetInstance().pointToTarget(_primaryProgress.powerUpParent);
    }

    void StopPointing()
    {
        // The pointer is shared, so it is cleared only where this tutorial is on.
        if (!BingoGameInfo.ShowPowerupAvailableFTUE)
            return;
        _tapigatorTimer?.dispose();
        SharedTapigator.ClearInstance();
    }

    /// <returns>Where what it does flies from.</returns>
    public SceneObject animatePowerupUsed(Powerup powerup)
    {
        if (powerup.slot == null || !_powerupSlotMap.TryGetValue(powerup.slot, out VuzavoviPowerUpProgress? item))
            return Object;
        // With AutoPowerup the slot never showed the power-up, so there is nothing to empty, yet
        // the effect still needs a place to fly from.
        if (!BingoGameInfo.AutoPowerup)
        {
            StopPointing();
            item.animatePowerupUsed(powerup.slot.cooldownTimeRemaining);
        }
        return item.powerUpParent;
    }

    public void animateFastChargeOn(Powerup powerup)
    {
        if (powerup.slot != null && _powerupSlotMap.GetValueOrDefault(powerup.slot) is VuzavoviPowerUpProgressDaub item)
            item.animateFastCharge();
    }

    public Sequence animateDiamondDaubsOn(PowerupSlot slot) => (_powerupSlotMap.GetValueOrDefault(slot) as VuzavoviPowerUpProgressDaub)?.animateDiamondDaubs() ?? new();

    /// <summary>Nothing is charged any more.</summary>
    public void stopCooldownAnimations()
    {
        foreach (VuzavoviPowerUpProgress item in _powerupSlotMap.Values)
            (item as VuzavoviPowerUpProgressDaub)?.completeGame();
        StopPointing();
    }

    /// <summary>What a tap on the first slot does.</summary>
    public void useFirstSlotPowerup() => _primaryProgress?.powerup?.tapPowerup();

    void handleAutoToggled(bool on)
    {
        if (!on)
            return;
        // Power-ups already waiting when the toggle goes on are used now, through the same checks
        // as a tap; those with a price stay.
        foreach (VuzavoviPowerUpProgress item in _powerupSlotMap.Values)
            if (item.powerup is { powerup.useBuyCost: false } offered)
                offered.tapPowerup();
    }

    protected override void OnDestroy() => StopPointing();
}
