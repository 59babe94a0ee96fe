using System.Numerics;

namespace Ridar;

/// <summary>A layer that moves along by a part of the way, and whose pattern may wander down by itself.</summary>
public sealed class ParallaxLayer : Component
{
    /// <summary>The part of the way; for a pattern, the seconds in which it passes once.</summary>
    [Field] float _parallaxSpeed = 1;
    [Field] Image? _autoLoopPatternImage;

    public void updatePositionHorizontal(float positionX) => Object.Position += new Vector3(_parallaxSpeed * positionX, 0, 0);

    public void loopPattern() =>
        Tween.To(_autoLoopPatternImage!, static image => image.Part.Bottom,
                static (image, y) => image.Part = new(image.Part.Min with { Y = y }, image.Part.Size), -1, _parallaxSpeed)
            .Ease(Ease.Linear).Loops(-1).Owner(this);

    protected override void Start()
    {
        if (_autoLoopPatternImage != null)
            loopPattern();
    }
}
