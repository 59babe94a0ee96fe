/*
 * Start places both dots once and begins the flight; calling Test again restarts it with the
 * current fields, but doesn't place the dots anew.
 */
using System.Numerics;

namespace Ridar;

/// <summary>For trying handles: sends an object to and fro along their curve, with a red and a blue dot where they stand.</summary>
public sealed class BezierTester : Component
{
    const float DotSize = 10;

    [Field] SceneObject demoObject;
    [Field] float demoTime = 1.3f;
    [Field] SceneObject curveTarget;
    [Field] Vector2 handle1Map;
    [Field] Vector2 handle2Map = Vector2.One;

    public void Test()
    {
        // The loop never ends by itself, so an earlier one must go before the object returns to
        // the start.
        Tweens.Kill(demoObject);
        demoObject.WorldPosition = Object.WorldPosition;
        ABAnimation.bezierTweenTransform(demoObject, demoTime, curveTarget, handle1Map, handle2Map).Loops(-1, LoopKind.YoYo);
    }

    protected override void Start()
    {
        Mark(handle1Map, "#FF0000");
        Mark(handle2Map, "#0060FF");
        Test();
    }

    void Mark(Vector2 map, string color)
    {
        Vector3 from = Object.WorldPosition, way = curveTarget.WorldPosition - from;
        var dot = new SceneObject("handle", Object) { Size = new(DotSize) };
        dot.Add<Shape>(shape =>
        {
            shape.Form = ShapeForm.Ellipse;
            shape.Fill = Fill.Parse(color, null);
        });
        // Each axis counts in shares of the way: from X 100 to 300, a map of 0.25 gives 150.
        dot.WorldPosition = new(from.X + map.X * way.X, from.Y + map.Y * way.Y, 0);
    }
}
