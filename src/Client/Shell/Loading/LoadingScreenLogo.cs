/*
 * Puts particles behind the logo: the base class calls fadeEffects as the screen comes, goes or is
 * reset, and the group's alpha hides or shows them.
 */
namespace Ridar;

/// <summary>The logo among drifting particles.</summary>
public sealed class LoadingScreenLogo : LoadingScreenSweep
{
    [Field] Particles _mainParticleSystem;
    [Field] Group _particlesCanvasGroup;
    [Field] float _particleFinalAlpha = 0.65f, _particleFadeInDuration = 0.4f, _particleFadeOutDuration = 0.3f;

    protected override void fadeEffects(bool on, bool atOnce = false)
    {
        if (on)
            _mainParticleSystem.Restart();
        else
            _mainParticleSystem.Stop();
        float alpha = on ? _particleFinalAlpha : 0;
        // The base class resets at once before it animates in, so the fade runs from 0 to 0.65 in
        // 0.4 seconds by default.
        if (atOnce)
            _particlesCanvasGroup.Alpha = alpha;
        else
            _particlesCanvasGroup.FadeTo(alpha, on ? _particleFadeInDuration : _particleFadeOutDuration);
    }
}
