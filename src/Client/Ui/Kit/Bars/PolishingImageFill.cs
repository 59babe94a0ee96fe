/*
 * Moves a picture's filled share to each new value over a set time and plays a sound as it starts.
 * setValue and resetFill share Jump, which sets the share without a tween or sound.
 */
namespace Ridar;

/// <summary>Fills a picture to each new share.</summary>
public sealed class PolishingImageFill : Component
{
    public enum AnimMode { Tween = 0, TweenSkipFirst = 1 }

    [Field] float _duration = 0.5f;

    /// <summary>Whether the first share is there at once.</summary>
    [Field] AnimMode _animMode;
    [Field] Image _image;
    [Field] Sound? _progressGainSound;

    readonly LatestTween _fills = new();
    bool _started;

    public float getFillAmount() => _image.Filled;

    public void setValue(float fill, Action? callback = null)
    {
        // Only setValue marks the start, so a resetFill that comes earlier doesn't use up the
        // first jump.
        bool atOnce = !_started && _animMode == AnimMode.TweenSkipFirst;
        _started = true;
        if (atOnce)
        {
            Jump(fill, callback);
            return;
        }
        _fills.Run(_image.FillTo(fill, _duration).Owner(this), callback);
        SoundPlayer.PlaySoundClip(_progressGainSound);
    }

    public void resetFill(Action? callback = null) => Jump(0, callback);

    void Jump(float fill, Action? callback)
    {
        _image.Filled = fill;
        _fills.Stop(callback);
    }
}
