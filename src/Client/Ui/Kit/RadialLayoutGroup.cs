/*
 * Spaces the children evenly by angle whenever the component is enabled or its children change. A
 * new radius moves nothing until CalculateRadial runs again.
 */
using System.Numerics;

namespace Ridar;

/// <summary>Places the children on a circle, or on an arc from its one end to the other.</summary>
public sealed class RadialLayoutGroup : Component
{
    /// <summary>
    /// The values are degrees, cast as they are; 361 only marks the custom case.
    /// </summary>
    public enum Spread { QuaterCircle = 90, SemiCircle = 180, ThreeQuaterCirle = 270, FullCircle = 360, Custom = 361 }

    public enum StartPostion { Right = 0, Top = 90, Left = 180, Bottom = 270, Custom = 271 }

    public enum Direction { Clockwise = 0, CounterClockswise = 1 }

    /// <summary>In hundreds of units.</summary>
    [Field] public float radius = 1;
    [Field] Spread _objectSpread = Spread.FullCircle;

    /// <summary>In degrees, for those that are custom.</summary>
    [Field] float _maxSpreadAngle, _customStartAngle;
    [Field] StartPostion _startPostion;
    [Field] Direction _placementDirection;

    public void CalculateRadial()
    {
        int count = Object.Children.Count;
        float angle = DetermineStartAngle(), spread = DetermineSpeadAngle();
        // A full circle, custom 360 included, divides by the count, as its end meets its start: 4
        // children step by 90. An arc fills both ends, so 3 on 180 also step by 90. The minimum of
        // 1 spares a lone child a division by zero. Angles grow counterclockwise, hence the minus.
        float step = spread / MathF.Max(1, spread == 360 ? count : count - 1) * (_placementDirection == Direction.Clockwise ? -1 : 1);
        foreach (SceneObject child in Object.Children)
        {
            child.AnchorMin = child.AnchorMax = child.Pivot = new(0.5f);
            child.Position = UtilsMath.PolarToCartesian(radius * 100, angle).AsVector3();
            angle += step;
        }
    }

    protected override void OnEnable() => CalculateRadial();

    protected override void OnChildrenChanged() => CalculateRadial();

    float DetermineStartAngle() => _startPostion == StartPostion.Custom ? _customStartAngle : (float)_startPostion;

    float DetermineSpeadAngle() => _objectSpread == Spread.Custom ? _maxSpreadAngle : (float)_objectSpread;
}
