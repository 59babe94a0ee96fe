namespace Engine;

/// <summary>Turns its object by chance each time it comes into view, so that many alike don't look stamped.</summary>
public sealed class RandomAngle : Component
{
    [Field] public Between Angle { get; set; } = new(-15, 15);

    protected override void OnEnable() => Object.Angle = Angle.Pick();
}
