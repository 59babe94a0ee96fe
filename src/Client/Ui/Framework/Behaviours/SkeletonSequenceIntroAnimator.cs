namespace Ridar;

/// <summary>Lets a figure make its entrance, together with the window that it stands in.</summary>
public sealed class SkeletonSequenceIntroAnimator : Component
{
    [Field] MonoModalAnimated? _modal;
    [Field] AnimationSequenceSkeleton _animationState;
    [Field] string _animationKey = "intro";

    /// <summary>What it does from then on.</summary>
    [Field] string _idleLoopAnimationKey = "";
    [Field] AnimationSequenceSkeleton.PlayType _playType;

    protected override void OnCreate()
    {
        if (_modal == null)
            Play();
        else
            _modal.onIntro += Play;
    }

    protected override void OnDestroy()
    {
        if (_modal != null)
            _modal.onIntro -= Play;
    }

    void Play()
    {
        Sequence intro = _animationState.play(_animationKey, _playType);
        if (_idleLoopAnimationKey.Length > 0)
            intro.Append(() => _animationState.play(_idleLoopAnimationKey, AnimationSequenceSkeleton.PlayType.PlayLoop));
    }
}
