using System.Numerics;

namespace Ridar;

/// <summary>Glides to its target, and turns to it on the way. Its picture points up.</summary>
public sealed class TutorialArrow : Component
{
    /// <summary>Units in a second.</summary>
    const float SpeedModifier = 2000;

    SceneObject? _target;
    SceneObject _rotator;

    /// <summary>From the middle of the target.</summary>
    public Vector2 offsetPosition { get; set; }

    public void setTarget(SceneObject? target) => _target = target;

    protected override void OnCreate() => _rotator = Object.Find("rotator") ?? Object;

    protected override void Update()
    {
        if (!Exists(_target))
            return;
        Vector2 middle = _target.WorldRect.Center, here = Flat(Object.WorldPosition), way = middle + offsetPosition - here;
        float reach = SpeedModifier * Clock.Delta;
        bool arrives = way.Length() < reach;
        here += arrives ? way : Vector2.Normalize(way) * reach;
        Object.WorldPosition = new(here, 0);
        if (!arrives)
            _rotator.Angle = float.RadiansToDegrees(MathF.Atan2(here.Y - middle.Y, here.X - middle.X)) + 90;
    }

    static Vector2 Flat(Vector3 position) => new(position.X, position.Y);
}
