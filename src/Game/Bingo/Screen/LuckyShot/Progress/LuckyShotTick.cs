namespace Ridar;

/// <summary>A mark that appears with a flash when something is reached.</summary>
public sealed class LuckyShotTick : Component
{
    [Field] Image _picture;
    [Field] float _toggleFlashDuration = 0.25f, _toggleScaleDuration = 0.15f, _toggleScaleMagnitude = 1.5f;

    public Sequence Show() => new Sequence().Append(() => Object.Active = true)
        .Append(_picture.DOFlashWhite(_toggleFlashDuration)).Join(Object.ScaleTo(_toggleScaleMagnitude, _toggleScaleDuration))
        .Append(Object.ScaleTo(1, _toggleScaleDuration));
}
