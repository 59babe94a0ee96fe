/*
 * Slides the shown part of a picture with a separate tween for each axis, so that a new movement
 * on one replaces only its own predecessor. Both are paused and resumed together.
 */
namespace Ridar;

/// <summary>Lets the pattern of a picture wander.</summary>
public sealed class PolishingUvRect : Component
{
    [Field] Image _image;
    [Field] float _scaleX = 1, _scaleY = 1;

    Tween _tweenX, _tweenY;

    /// <param name="duration">In seconds; 0 goes there at once.</param>
    public void playX(float xOffset, float duration)
    {
        _tweenX.Kill();
        // The offset is an end position, not a step: 0.5 with a scale of 2 ends at 1 from wherever
        // it starts.
        _tweenX = Tween.To(_image, static image => image.Part.Left,
                static (image, x) => image.Part = new(image.Part.Min with { X = x }, image.Part.Size), xOffset * _scaleX, duration)
            .Ease(Ease.Linear).Owner(this);
        if (duration == 0)
            _tweenX.Complete();
    }

    public void playY(float yOffset, float duration)
    {
        _tweenY.Kill();
        // Each step rereads the part and replaces only Y, which keeps what the X tween has set.
        _tweenY = Tween.To(_image, static image => image.Part.Bottom,
                static (image, y) => image.Part = new(image.Part.Min with { Y = y }, image.Part.Size), yOffset * _scaleY, duration)
            .Ease(Ease.Linear).Owner(this);
        if (duration == 0)
            _tweenY.Complete();
    }

    public void playActiveTweens()
    {
        _tweenX.Play();
        _tweenY.Play();
    }

    public void pauseActiveTweens()
    {
        _tweenX.Pause();
        _tweenY.Pause();
    }
}
