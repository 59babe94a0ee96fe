namespace Ridar;

/// <summary>
/// Two backgrounds sweep in from the sides, and the logo comes up between them. What shines behind the logo is the subclass's
/// part.
/// </summary>
public abstract class LoadingScreenSweep : SharedLoadingScreen
{
    [Field] Image _leftBackgroundImage, _rightBackgroundImage;

    /// <summary>How much of each background shows while the screen is open.</summary>
    [Field] float _leftFillValue = 1, _rightFillValue = 1;
    [Field] float _leftBackgroundTransitionInDuration = 0.2f, _rightBackgroundTransitionInDuration = 0.2f;
    [Field] float _leftBackgroundTransitionOutDuration = 0.15f, _rightBackgroundTransitionOutDuration = 0.2f;

    /// <summary>Seconds for which the backgrounds stay when the logo begins to go.</summary>
    [Field] float _outInterval;

    [Field] AnimationSequenceSkeleton _logoSkeletonSequence;
    [Field] SceneObject _logoTransform;

    /// <summary>Too little to be seen, but enough for the pictures to be drawn before they move.</summary>
    const float Hair = 0.0001f;

    /// <summary>The logo grows out of its frame at first, and rests at this scale.</summary>
    [Field] float _logoScale = 0.8f, _logoScaleDuration = 0.5f;

    void resetLogo()
    {
        Fill(0, 0);
        _logoTransform.Scale = new(1);
        _logoSkeletonSequence.skeleton.Play("idle", loop: true);
        _logoSkeletonSequence.Object.Active = false;
        fadeEffects(false, atOnce: true);
    }

    protected override Sequence animateIn()
    {
        resetLogo();
        Fill(Hair, Hair);
        fadeEffects(true);
        return new Sequence().Owner(this)
            .Append(() => _logoSkeletonSequence.Object.Active = true)
            .Append(Sweep(_leftBackgroundImage, _leftFillValue, _leftBackgroundTransitionInDuration))
            .Join(Sweep(_rightBackgroundImage, _rightFillValue, _rightBackgroundTransitionInDuration))
            .Join(_logoSkeletonSequence.play("intro", AnimationSequenceSkeleton.PlayType.PlayOnceAndReturnToCurrentLoop))
            .Join(_logoTransform.ScaleTo(_logoScale, _logoScaleDuration));
    }

    protected override Sequence animateOut()
    {
        fadeEffects(false);
        return new Sequence().Owner(this)
            .AppendInterval(_outInterval)
            .Append(Sweep(_leftBackgroundImage, 0, _leftBackgroundTransitionOutDuration))
            .Join(Sweep(_rightBackgroundImage, 0, _rightBackgroundTransitionOutDuration))
            .Insert(0, _logoSkeletonSequence.play("exit"))
            .Insert(0, _logoTransform.ScaleTo(1, _logoScaleDuration))
            .Append(() => _logoSkeletonSequence.Object.Active = false);
    }

    protected override void openImmediate()
    {
        resetLogo();
        Fill(_leftFillValue, _rightFillValue);
        _logoTransform.Scale = new(_logoScale);
        _logoSkeletonSequence.Object.Active = true;
        fadeEffects(true, atOnce: true);
    }

    protected override void closeImmediate() => resetLogo();

    void Fill(float left, float right) => (_leftBackgroundImage.Filled, _rightBackgroundImage.Filled) = (left, right);

    static Tween Sweep(Image image, float fill, float seconds) => image.FillTo(fill, seconds).Ease(Ease.InOutSine);

    /// <summary>Brings in what shines behind the logo, or takes it away.</summary>
    protected abstract void fadeEffects(bool on, bool atOnce = false);
}
