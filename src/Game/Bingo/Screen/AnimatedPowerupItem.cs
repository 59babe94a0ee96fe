/*
 * Draws one power-up slot by polling it in Update: the ring follows the charge, while picture,
 * name and glow change only when the banked power-up does. initialize has to run before the first
 * Update, which reads the slot.
 */
namespace Ridar;

/// <summary>A slot of the power-up bar: how far it is charged, and what it gives.</summary>
public sealed class AnimatedPowerupItem : Component
{
    [Field] SceneObject _face, _glow;
    [Field] Image _picture, _ring;
    [Field] Text _name;

    BingoPowerups.PowerupSlot _slot = null!;
    BingoPowerups.Powerup? shown;

    public event Action<BingoPowerups.Powerup>? onTap;

    public void initialize(BingoPowerups.PowerupSlot slot)
    {
        _slot = slot;
        Get<Button>()!.Clicked += () =>
        {
            if (_slot.banked is { } powerup)
                onTap?.Invoke(powerup);
        };
    }

    protected override void Update()
    {
        // Full while one is banked, empty during the cooldown, otherwise the share earned: 3 of 4
        // gives 0.75.
        float charge = _slot.banked != null ? 1 : _slot.cooldownTimeRemaining > 0 ? 0 : _slot.chargeEarned / (float)_slot.chargePerPowerup;
        // Closes part of the gap each frame; the cap at 1 keeps a long frame from overshooting.
        _ring.Filled += (charge - _ring.Filled) * Math.Min(1, Clock.Delta * 9);
        if (shown == _slot.banked)
            return;
        shown = _slot.banked;
        _glow.Active = shown != null;
        _name.Value = shown?.name ?? "";
        (_picture.Grey, _picture.Color) = shown != null ? (0, Color.White) : (1, Color.White.WithAlpha(0.3f));
        if (shown == null)
            return;
        _picture.Picture = Assets.Get<Picture>(shown.picture);
        _face.PunchScale(new(0.35f), 0.5f, 4);
    }
}
