/*
 * Plays the banner once from start to end, with the text's zero scale as the resting state that
 * Start sets and the sequence restores, so that the next run can grow it again.
 */
namespace Ridar;

/// <summary>The banner of a power-up that doubles experience.</summary>
public sealed class AnimatedDoubleXp : Component
{
    const float Step = 0.25f;

    [Field] Group _doubleXpCanvasGroup;
    [Field] SceneObject _textParent;
    [Field] Glint _shine;
    [Field] Particles _xpParticles, _burstParticles;

    /// <summary>Where the power-up's light flies to.</summary>
    [Field] public SceneObject trailTarget { get; set; }

    protected override void Start() => resetDoubleXPAnimation();

    public Sequence AnimateDoubleXp()
    {
        // Set at once, outside the sequence, because an earlier run left the group faded to 0.
        _doubleXpCanvasGroup.Alpha = 1;
        return new Sequence().Owner(this).Append(() =>
        {
            _xpParticles.Restart();
            _burstParticles.Restart();
        }).Append(_textParent.ScaleTo(1, Step).Ease(AnimationEase.EaseOutElastic)).Append(_shine.Sweep).AppendInterval(Step * 3)
            .Append(_doubleXpCanvasGroup.FadeTo(0, Step)).Append(() =>
            {
                resetDoubleXPAnimation();
                // Nothing here switches the object on again; the caller does that before another
                // run.
                Object.Active = false;
            });
    }

    public void resetDoubleXPAnimation() => _textParent.Scale = default;
}
