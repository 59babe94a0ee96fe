/*
 * Moves one picture between its resting place, at vertical offset 0, and the height of an anchor.
 * Every method returns a sequence, an empty one when there is nothing to move or play, so that
 * callers can chain it without checks.
 */
namespace Ridar;

/// <summary>One of the pictures that explain something. It rises into its place from below the screen.</summary>
public sealed class SharedEducationSubPanel : Component
{
    const float Time = 0.5f;

    [Field] SceneObject? _content;
    [Field] SceneObject _offScreenAnchor;

    /// <summary>A figure that does something once when it comes.</summary>
    [Field] AnimationSequenceSkeleton? _animatedIcon;
    [Field] string _idleAnimationKey = "", _introAnimationKey = "";

    public Sequence animateIn(bool instant)
    {
        var sequence = new Sequence().Owner(this);
        if (_content == null)
            return sequence;
        // The figure is left alone here; the caller joins animateIconIntro for it.
        if (!instant)
            return sequence.Append(_content.OffsetYTo(0, Time).Ease(Ease.OutSine));
        // Placed at once, the figure skips its intro and goes straight to its idle loop.
        _content.Offset = _content.Offset with { Y = 0 };
        return _animatedIcon == null ? sequence : sequence.Join(_animatedIcon.play(_idleAnimationKey, AnimationSequenceSkeleton.PlayType.PlayLoop));
    }

    public Sequence animateOut(bool instant)
    {
        var sequence = new Sequence().Owner(this);
        if (_content == null)
            return sequence;
        // Only the height comes from the anchor; the picture keeps its own column.
        var away = _content.WorldPosition with { Y = _offScreenAnchor.WorldPosition.Y };
        if (!instant)
            return sequence.Append(_content.FlyTo(away, Time).Ease(AnimationEase.EaseIn1));
        _content.WorldPosition = away;
        return sequence;
    }

    public Sequence animateIconIntro() => _animatedIcon == null ? new Sequence()
        : new Sequence().Owner(this).Append(_animatedIcon.play(_introAnimationKey)).Append(_animatedIcon.play(_idleAnimationKey, AnimationSequenceSkeleton.PlayType.PlayLoop));
}
