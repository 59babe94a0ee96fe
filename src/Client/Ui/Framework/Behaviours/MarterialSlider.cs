namespace Ridar;

/// <summary>Lets the pattern of a tiled picture wander on and on.</summary>
public sealed class MarterialSlider : Component
{
    const float Seconds = 5;

    [Field] Image _rawImage;

    protected override void Start() =>
        Tween.To(_rawImage, static image => image.Part.Left, static (image, x) => image.Part = new(x, 0, 1, 1), -1, Seconds).Ease(Ease.Linear).Loops(-1).Owner(this);
}
