using System.Numerics;

namespace Engine;

/// <summary>Sets a number by dragging a handle along a track, or by a click on the track.</summary>
public class Slider : Control, IPointerClick, IPointerDrag
{
    float _value;

    /// <summary>The player or the code has set another value.</summary>
    public event Action<float>? Changed;

    [Field] public float Min { get; set; }

    [Field] public float Max { get; set; } = 1;

    /// <summary>0 for any value.</summary>
    [Field] public float Step { get; set; }

    /// <summary>From the bottom to the top, instead of from left to right.</summary>
    [Field] public bool Upright { get; set; }

    /// <summary>Stands on its parent, the track, where the value is.</summary>
    [Field] public SceneObject? Handle { get; set; }

    /// <summary>Covers its parent from the start to where the value is.</summary>
    [Field] public SceneObject? Fill { get; set; }

    [Field]
    public float Value
    {
        get => _value;
        set
        {
            if (IsRunning)
                value = Allowed(value);
            if (this._value == value)
                return;
            this._value = value;
            if (!IsRunning)
                return;
            Show();
            Changed?.Invoke(value);
        }
    }

    /// <summary>The children "handle" and "fill".</summary>
    public override void FillDefaults()
    {
        base.FillDefaults();
        Handle ??= Object.Find("handle");
        Fill ??= Object.Find("fill");
    }

    public bool TakesDrag(Pointer pointer)
    {
        Vector2 way = Vector2.Abs(pointer.Position - pointer.PressedAt);
        return Heeds(pointer) && way.Y > way.X == Upright;
    }

    public virtual void OnDrag(Pointer pointer)
    {
        if (Heeds(pointer))
            Follow(pointer);
    }

    public virtual void OnPointerClick(Pointer pointer)
    {
        if (Heeds(pointer))
            Follow(pointer);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        _value = Allowed(_value);
        Show();
    }

    float Allowed(float value)
    {
        if (Step > 0)
            value = Min + MathF.Round((value - Min) / Step) * Step;
        return MathF.Max(Min, MathF.Min(Max, value));
    }

    void Follow(Pointer pointer)
    {
        SceneObject track = Handle?.Parent ?? Fill?.Parent ?? Object;
        Vector2 at = (track.ToLocal(pointer.Position) - track.Rect.Min) / Vector2.Max(track.Size, Vector2.One);
        Value = float.Lerp(Min, Max, Math.Clamp(Upright ? at.Y : at.X, 0, 1));
    }

    void Show()
    {
        float part = Max > Min ? (_value - Min) / (Max - Min) : 0;
        if (Exists(Handle))
        {
            Handle.AnchorMin = Along(part, Handle.AnchorMin);
            Handle.AnchorMax = Along(part, Handle.AnchorMax);
        }
        if (Exists(Fill))
            Fill.AnchorMax = Along(part, Fill.AnchorMax);
    }

    Vector2 Along(float part, Vector2 anchor) => Upright ? anchor with { Y = part } : anchor with { X = part };
}
