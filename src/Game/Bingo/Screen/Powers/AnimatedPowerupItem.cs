/*
 * Drives one slot's button, fill bar and labels from the slot handed to initialize, which has to
 * come first because taps and progress read that slot. Offering a power-up swaps in the ready
 * look, and using it swaps back to the waiting one.
 */
namespace Ridar;

/// <summary>A slot of the power-up bar: how far it is charged, and what it gives.</summary>
public sealed class AnimatedPowerupItem : Component
{
    const float ChargeTime = 0.3f;

    [Field] SceneObject _face, _ready, _waiting;
    [Field] Image _picture, _charge;
    [Field] Text _name, _price;

    BingoPowerups.PowerupSlot _slot = null!;
    Tween _fill;

    public void initialize(BingoPowerups.PowerupSlot slot)
    {
        _slot = slot;
        Get<Button>()!.Clicked += Tap;
    }

    public void Tap()
    {
        if (_slot.banked is not { } powerup)
            return;
        powerup.requestUse();
        // The request can leave the power-up unused, so the flag is read after it and a refusal is
        // heard.
        if (!powerup.used)
            SoundPlayer.PlaySound("kit/locked");
    }

    public void animateProgress()
    {
        // A banked power-up keeps the bar as it is; otherwise 3 of 12 charges fill it to 0.25.
        if (_slot.bankedPowerups == 0)
            Fill(_slot.chargeEarned / (float)_slot.chargePerPowerup);
    }

    public void animatePowerupAvailable(BingoPowerups.Powerup powerup)
    {
        _picture.Picture = Assets.Get<Picture>(powerup.picture);
        _name.Value = new StringLocalized(powerup.name).value;
        _price.Value = powerup.useBuyCost ? $"<sprite=kit/coin> {Helpers.Number(powerup.buyInGameCost.target())}" : "";
        (_ready.Active, _waiting.Active) = (true, false);
        Fill(1);
        _face.PunchScale(new(0.2f), 0.5f, 4);
    }

    /// <summary>It cools down, and charges again.</summary>
    public void animatePowerupUsed()
    {
        (_ready.Active, _waiting.Active) = (false, true);
        // A cooldown of 5 drains the bar over 5 seconds, and none at all over 0.3.
        Fill(0, Math.Max(ChargeTime, _slot.cooldownTimeRemaining));
    }

    void Fill(float share, float seconds = ChargeTime)
    {
        _fill.Kill();
        _fill = _charge.FillTo(share, seconds);
    }
}
