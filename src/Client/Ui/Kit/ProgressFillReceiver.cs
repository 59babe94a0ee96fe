namespace Ridar;

/// <summary>Fills a picture as far as the data says: a number from 0 to 1, or a map with "_fill" and the seconds that it takes in "_duration".</summary>
public sealed class ProgressFillReceiver : Component, ITieInReceiver, ITemplateDefaults
{
    [Field] float _duration;
    [Field] Image? _image;

    /// <summary>Heard when it grows.</summary>
    [Field] Sound? _sound;

    public void FillDefaults() => _image ??= Get<Image>();

    public void process(object? data)
    {
        if (_image == null || data == null)
            return;
        Map? map = data as Map;
        float fill = map?.GetValueForKey("_fill", 0f) ?? Values.Float(data), duration = map?.GetValueForKey("_duration", _duration) ?? _duration;
        if (duration != 0 && fill > _image.Filled)
            SoundPlayer.PlaySoundClip(_sound);
        Fill(fill, duration);
    }

    public void onProgess(float progress) => Fill(progress, _duration);

    void Fill(float fill, float duration)
    {
        Tweens.Kill(this);
        if (duration == 0)
            _image!.Filled = fill;
        else
            _image!.FillTo(fill, duration).Owner(this);
    }
}
