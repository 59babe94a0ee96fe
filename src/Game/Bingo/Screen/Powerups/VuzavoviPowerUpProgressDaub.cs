/*
 * Takes a slot through its cycle: Charge makes the glow pulse, animateProgress fills the bar,
 * animatePowerupAvailable trades star and bar for the power-up, and animatePowerupUsed empties it
 * all. Charging then resumes at once, or after the cooldown. _tier is kept from the offer to the
 * use, so that the burst matches the shine.
 */
using static Ridar.BingoPowerups;

namespace Ridar;

/// <summary>A slot that fills up with the player's daubs.</summary>
public sealed partial class VuzavoviPowerUpProgressDaub : VuzavoviPowerUpProgress
{
    const float FillTime = 0.15f, Breath = 0.75f;
    const int UsedHaptic = 10;

    [Field] Image _progress, _glow, _star;

    /// <summary>Shines behind a power-up, the rarer the brighter, and bursts when it is used.</summary>
    [Field] RigPlayer _tierPfx, _usedPfx;
    [Field] Particles _fillingParticles, _readyParticles;
    [Field] float _backgroundParticlesMinSize = 5, _backgroundParticlesMaxSize = 15;

    Sequence _pulse;
    int _tier;

    protected override void Start()
    {
        _progress.Filled = 0;
        Charge();
    }

    /// <summary>It waits for daubs.</summary>
    void Charge()
    {
        _fillingParticles.Size = _backgroundParticlesMinSize;
        _fillingParticles.Restart();
        // The pulse loops without end, so the old one is killed before another starts on the same
        // glow.
        _pulse.Kill();
        _glow.Color = _glow.Color.WithAlpha(1);
        _pulse = new Sequence().Owner(this).Append(_glow.FadeTo(0.5f, Breath)).Append(_glow.FadeTo(1, Breath)).Loops(-1);
    }

    public override Sequence animateProgress(float fraction)
    {
        // Particles grow with the charge, by default to 10 at one half, but a full bar drops them
        // back to the smallest size.
        float size = fraction == 1 ? _backgroundParticlesMinSize : float.Lerp(_backgroundParticlesMinSize, _backgroundParticlesMaxSize, fraction);
        return new Sequence().Owner(this).Append(_progress.FillTo(fraction, FillTime)).Append(() => _fillingParticles.Size = size);
    }

    public override Sequence animatePowerupAvailable(Powerup powerup)
    {
        // Made before the sequence plays, so the slot holds it at once. It is null if the prefab
        // gives none, and an empty sequence then stands in for its entrance.
        AnimatedPowerup? offered = Offer(powerup);
        _tier = powerup.tier;
        return new Sequence().Owner(this).Append(animateProgress(1)).Join(_star.Object.ScaleTo(1.5f, 0.1f)).Append(() =>
        {
            _fillingParticles.Stop();
            _readyParticles.Restart();
            _pulse.Kill();
            _tierPfx.Play($"tier_{_tier}", loop: true);
        }).Append(_star.Object.ScaleTo(0, FillTime)).Join(_glow.FadeTo(0, FillTime)).Join(_progress.FadeTo(0, FillTime)).Join(offered?.animateIn() ?? new());
    }

    public override Sequence animatePowerupUsed(float cooldown)
    {
        _usedPfx.Play($"cast_{_tier}");
        _tierPfx.Play("empty");
        Sequence sequence = new Sequence().Owner(this).Append(() => Empty(cooldown));
        if (powerup is { } used)
        {
            sequence.Append(used.animatedUsed());
            if (used.powerup is PowerupFastCharge)
                sequence.Join(animateFastCharge());
        }
        // The rest runs alongside the power-up's exit rather than after it.
        return cooldown > 0 ? sequence.Join(Cooldown(cooldown)) : sequence;
    }

    /// <summary>
    /// Undoes what the offer left behind: the bar was faded out and the star shrunk to 0, so both
    /// need their alpha or scale back before the next charge can be seen.
    /// </summary>
    void Empty(float cooldown)
    {
        Haptics.Vibrate(UsedHaptic);
        _readyParticles.Stop();
        (_progress.Filled, _progress.Color) = (0, _progress.Color.WithAlpha(1));
        _star.Object.Scale = new(1);
        if (cooldown <= 0)
            Charge();
    }

    protected override void OnDestroy() => Tweens.Kill(this);
}
