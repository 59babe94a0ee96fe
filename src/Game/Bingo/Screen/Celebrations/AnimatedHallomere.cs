using System.Numerics;

namespace Ridar;

/// <summary>The call that starts the round: two words come in from the sides, under a glow, and leave again.</summary>
public sealed class AnimatedHallomere : Component
{
    [Field] Graphic _glowImage;
    [Field] Particles _sparkleBurst;
    [Field] SceneObject _leftWordImage, _rightWordImage;
    [Field] SceneObject _leftStartAnchor, _leftOnScreenAnchor, _leftEndAnchor, _rightStartAnchor, _rightOnScreenAnchor, _rightEndAnchor;
    [Field] Curve _tweenInCurve;
    [Field] float _tweenInDuration = 0.4f, _tweenOutDuration = 0.6f, _tweenOutDelay = 0.4f, _glowFadeInDuration = 0.3f, _glowFadeOutDuration = 1;

    protected override void OnCreate()
    {
        resetAnimation();
        ShowWords(false);
    }

    public void resetAnimation()
    {
        ShowWords(true);
        _leftWordImage.WorldPosition = _leftStartAnchor.WorldPosition;
        _rightWordImage.WorldPosition = _rightStartAnchor.WorldPosition;
        _glowImage.Color = _glowImage.Color.WithAlpha(0);
    }

    /// <summary>Beside the room they would come to light when the window grows wider.</summary>
    void ShowWords(bool on) => _leftWordImage.Active = _rightWordImage.Active = on;

    public Sequence animateHallomere() => new Sequence()
        .Append(resetAnimation)
        .Append(Slide(_leftWordImage, _leftOnScreenAnchor, _tweenInDuration).Ease(_tweenInCurve))
        .Join(Slide(_rightWordImage, _rightOnScreenAnchor, _tweenInDuration).Ease(_tweenInCurve)).Join(_glowImage.FadeTo(1, _glowFadeInDuration))
        .Append(_glowImage.FadeTo(0, _glowFadeOutDuration))
        .Join(Slide(_leftWordImage, _leftEndAnchor, _tweenOutDuration).Ease(Ease.InCubic).Delay(_tweenOutDelay))
        .Join(Slide(_rightWordImage, _rightEndAnchor, _tweenOutDuration).Ease(Ease.InCubic))
        .Insert(_tweenInDuration * 0.5f, _sparkleBurst.Restart).Append(() => ShowWords(false)).Owner(this);

    /// <summary>The window may have changed since the template was made.</summary>
    static Tween Slide(SceneObject word, SceneObject anchor, float duration) => word.FlyTo(anchor.WorldPosition, duration);
}
