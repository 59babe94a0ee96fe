/*
 * Shows or hides a moving picture behind the logo through its opacity alone; the base class
 * decides when, and nothing here starts or stops the animation.
 */
namespace Ridar;

/// <summary>The logo before a picture that moves without end.</summary>
public sealed class LoadingScreenLogoSkeletonParticles : LoadingScreenSweep
{
    [Field] RigPlayer _loopingBGAnimation;
    [Field] float _particleFinalOpacity = 0.65f, _particleFadeInDuration = 0.4f, _particleFadeOutDuration = 0.3f;

    protected override void fadeEffects(bool on, bool atOnce = false)
    {
        float alpha = on ? _particleFinalOpacity : 0;
        // Setting it at once also makes the colour white, whatever tint it had.
        if (atOnce)
            _loopingBGAnimation.Color = Color.White.WithAlpha(alpha);
        else
            _loopingBGAnimation.FadeTo(alpha, on ? _particleFadeInDuration : _particleFadeOutDuration);
    }
}
