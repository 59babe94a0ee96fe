using System.Numerics;

namespace Ridar;

/// <summary>Changes the size, turn or place of a list's item as it passes a spot of the list: items that grow in the middle.</summary>
public sealed class PolishingVuzavovi : Component
{
    /// <summary>The lower left corner of the list, or its middle.</summary>
    public enum HotSpot { TrayLeft = 0, TrayMid = 1 }

    public enum ApplyTo { Scale = 0, LocalRotation = 1, LocalPosition = 2 }

    public enum Ease { Linear = 0, Sqrt = 1, Pow = 2 }

    [Field] HotSpot _hotSpot;
    [Field] ApplyTo _applyTo;

    /// <summary>Far from the spot, and on it.</summary>
    [Field] Vector3 _vector3Min, _vector3Max;

    /// <summary>How far the spot has an effect.</summary>
    [Field] float _distanceThresold;
    [Field] Ease _ease = Ease.Pow;

    ScrollView? _host;
    SceneObject _item = null!;

    protected override void Start()
    {
        _host = Object.GetAbove<ScrollView>();
        _item = Object.GetAbove<MonoVuzavovi>()?.Object ?? Object;
    }

    protected override void Update()
    {
        if (_host == null)
            return;
        Rect view = _host.Object.WorldRect;
        Vector2 spot = _hotSpot == HotSpot.TrayMid ? view.Center : view.Min;
        float away = _host.Horizontal ? spot.X - _item.WorldPosition.X : spot.Y - _item.WorldPosition.Y;
        float d = Math.Clamp(away / _distanceThresold, -1, 1);
        d = _ease switch { Ease.Sqrt => MathF.Sign(d) * MathF.Sqrt(MathF.Abs(d)), Ease.Pow => d * MathF.Abs(d), _ => d };
        switch (_applyTo)
        {
            case ApplyTo.Scale: Object.Scale = Vector3.Lerp(_vector3Min, _vector3Max, 1 - MathF.Abs(d)); break;
            case ApplyTo.LocalPosition: Object.Position = Vector3.Lerp(_vector3Min, _vector3Max, 1 - MathF.Abs(d)); break;
            default: Object.Angles = Vector3.Lerp(_vector3Min, _vector3Max, (d + 1) / 2); break; // from one side to the other
        }
    }
}
