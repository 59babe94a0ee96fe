/*
 * Covers the rest between a use and the next charge. Cooldown strings it together: Rest greys the
 * slot, the bar fills for the given seconds, then Wake restores it and calls Charge.
 * _gameCompleted, once set, turns Wake into a no-op.
 */
namespace Ridar;

/// <summary>After a use it rests: grey and small, until it is full of new strength.</summary>
public sealed partial class VuzavoviPowerUpProgressDaub
{
    const float RestingAlpha = 0.4f, RestingScale = 0.85f;
    const int RestedHaptic = 13;

    [Field] Image _coolDownProgress;
    [Field] Group _vuzavoviGroup;
    [Field] List<Image> _spritesToGrayScale;
    [Field] Particles _cooldownParticles, _coolDownCompleteParticles;
    [Field] Glint _frameShine;
    [Field] Sound? _cooldownCompleteSfx;

    bool _gameCompleted;

    /// <summary>Whatever still rests stays grey, and is silent.</summary>
    public void completeGame() => _gameCompleted = true;

    /// <summary>
    /// Fading and shrinking are inserted at 0, so they run alongside the fill and don't lengthen
    /// the rest.
    /// </summary>
    Sequence Cooldown(float seconds) => new Sequence().Owner(this).Append(Rest).Append(_coolDownProgress.FillTo(1, seconds).Ease(Ease.Linear))
        .Insert(0, _vuzavoviGroup.FadeTo(RestingAlpha, 0.1f)).Insert(0, _vuzavoviGroup.Object.ScaleTo(RestingScale, 0.25f).Ease(AnimationEase.EaseAntElastic1))
        .Append(Wake).Append(_vuzavoviGroup.FadeTo(1, 0.1f)).Join(_vuzavoviGroup.Object.ScaleTo(1, 0.5f).Ease(AnimationEase.EaseInOutElasticAggro))
        .Join(_diamondDaubGlow.Object.ScaleTo(1, 0.2f).Ease(Ease.OutBack)).Append(_frameShine.Sweep);

    void Rest()
    {
        _coolDownProgress.Object.Active = true;
        _coolDownProgress.Filled = 0;
        _diamondDaubGlow.Object.Scale = default;
        _cooldownParticles.Restart();
        Grey(1);
    }

    void Wake()
    {
        // The sequence goes on after this return, so alpha and scale still come back while the
        // images stay grey.
        if (_gameCompleted)
            return;
        SoundPlayer.PlaySoundClip(_cooldownCompleteSfx);
        _coolDownProgress.Object.Active = false;
        Grey(0);
        _coolDownCompleteParticles.Restart();
        _cooldownParticles.Stop();
        Haptics.Vibrate(RestedHaptic);
        // Empty leaves this out when there is a cooldown, so the glow starts pulsing again only
        // here.
        Charge();
    }

    void Grey(float share)
    {
        foreach (Image image in _spritesToGrayScale)
            image.Grey = share;
    }
}
