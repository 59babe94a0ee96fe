/*
 * Builds a sequence that shows the burst and restarts its sparkles, plays the orb animation and
 * hides the burst again, ready for another run.
 */
namespace Ridar;

/// <summary>The burst from which all prizes are charged.</summary>
public sealed class SuperchargerShockPop : Component
{
    [Field] AnimationSequenceSkeleton _superchargerShockPop;
    [Field] Particles _sparklePFX;

    public Sequence playAnimation() => new Sequence().Owner(this).Append(() =>
    {
        _superchargerShockPop.Object.Active = true;
        _sparklePFX.Restart();
    }).Append(_superchargerShockPop.play("shock_orb")).Append(() => _superchargerShockPop.Object.Active = false);
}
