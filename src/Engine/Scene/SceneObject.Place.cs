using System.Numerics;

namespace Engine;

/// <summary>
/// Every object has a rectangle: its corners hang at <see cref="AnchorMin"/> and <see cref="AnchorMax"/> (0 to 1) of the
/// parent's, <see cref="Pivot"/> is the point that it turns and grows around, <see cref="Offset"/> moves the pivot away
/// from its anchor and <see cref="SizeDelta"/> adds to the size between the anchors. x points right, y up, angles turn
/// counter-clockwise in degrees.
/// </summary>
public sealed partial class SceneObject
{
    Vector2 _anchorMin = new(0.5f), _anchorMax = new(0.5f), _pivot = new(0.5f), _offset, _sizeDelta, _size;
    Vector3 _angles, _scale = Vector3.One;
    float _z;
    Sway _sway;
    Matrix3x2 _world;
    bool _moved = true;
    int _changedIn = -9, _changedBefore = -99;

    public Vector2 AnchorMin { get => _anchorMin; set { _anchorMin = value; Placed(); } }
    public Vector2 AnchorMax { get => _anchorMax; set { _anchorMax = value; Placed(); } }
    public Vector2 Pivot { get => _pivot; set { _pivot = value; Placed(); MarkChildrenMoved(); } }

    /// <summary>From the anchor to the pivot.</summary>
    public Vector2 Offset { get => _offset; set { _offset = value; MarkMoved(); } }

    public Vector2 SizeDelta { get => _sizeDelta; set { _sizeDelta = value; Placed(); } }

    /// <summary>The size of the rectangle, before scale.</summary>
    public Vector2 Size
    {
        get => _size;
        set => SizeDelta = value - (_anchorMax - _anchorMin) * (Parent?._size ?? default);
    }

    /// <summary>The rectangle in the object's own space, whose origin is the pivot.</summary>
    public Rect Rect => new(-_pivot * _size, _size);

    /// <summary>From the parent's pivot to this one's.</summary>
    public Vector3 Position
    {
        get => new(AnchorPoint + _offset, _z);
        set
        {
            _offset = new Vector2(value.X, value.Y) - AnchorPoint;
            _z = value.Z;
            MarkMoved();
        }
    }

    public Vector3 Scale { get => _scale; set { _scale = value; MarkMoved(); } }

    /// <summary>
    /// Turns around x and y show as flattening: at 90 degrees the object is seen from its edge, at 180 mirrored. What spins in a tilted plane
    /// hangs in a tilted object.
    /// </summary>
    public Vector3 Angles { get => _angles; set { _angles = value; MarkMoved(); } }

    public float Angle { get => _angles.Z; set { _angles.Z = value; MarkMoved(); } }

    /// <summary>Add to it and take away again what was added.</summary>
    internal Sway Sway { get => _sway; set { _sway = value; MarkMoved(); } }

    /// <summary>From the object's own space to the world's, whose origin is the middle of the screen.</summary>
    public Matrix3x2 World
    {
        get
        {
            if (_moved)
            {
                Matrix3x2 now = Below(Parent, _sway);
                if (now != _world && Clock.Frame != _changedIn)
                    (_changedBefore, _changedIn) = (_changedIn, Clock.Frame);
                _world = now;
                _moved = false;
            }
            return _world;
        }
    }

    /// <summary>Seen to move. One that jumped once, or came to rest some frames ago, is still.</summary>
    internal bool IsMoving => Clock.Frame - _changedIn < 4 && _changedIn - _changedBefore < 4;

    public Vector3 WorldPosition
    {
        get
        {
            float depth = 0;
            for (SceneObject? at = this; at != null; at = at.Parent)
                depth += at._z;
            return new(Rest.M31, Rest.M32, depth);
        }
        set
        {
            if (Parent != null)
            {
                Vector2 here = Parent.ToLocal(new(value.X, value.Y));
                value = new(here.X, here.Y, value.Z - Parent.WorldPosition.Z);
            }
            Position = value;
        }
    }

    public float WorldAngle => float.RadiansToDegrees(MathF.Atan2(Rest.M12, Rest.M11));

    public Vector2 WorldScale => new(new Vector2(Rest.M11, Rest.M12).Length(), new Vector2(Rest.M21, Rest.M22).Length());

    /// <summary>The smallest upright rectangle around the object on the screen, in world units.</summary>
    public Rect WorldRect
    {
        get
        {
            Rect r = Rect;
            Matrix3x2 m = World;
            return Rect.Around([
                Vector2.Transform(r.Min, m), Vector2.Transform(r.Max, m),
                Vector2.Transform(new(r.Left, r.Top), m), Vector2.Transform(new(r.Right, r.Bottom), m),
            ]);
        }
    }

    public Vector2 ToWorld(Vector2 local) => Vector2.Transform(local, World);

    /// <summary>A world point in the object's own space; an object seen from its edge has none and gives its pivot.</summary>
    public Vector2 ToLocal(Vector2 point) => Matrix3x2.Invert(World, out Matrix3x2 back) ? Vector2.Transform(point, back) : default;

    /// <summary>Whether a world point lies on the rectangle.</summary>
    public bool Covers(Vector2 point) => Matrix3x2.Invert(World, out Matrix3x2 back) && Rect.Contains(Vector2.Transform(point, back));

    /// <summary>Fills the parent, with the given distances to its left, top, right and bottom.</summary>
    public void Stretch(float left = 0, float top = 0, float right = 0, float bottom = 0)
    {
        _anchorMin = Vector2.Zero;
        _anchorMax = Vector2.One;
        _sizeDelta = new(-left - right, -top - bottom);
        _offset = new(left * (1 - _pivot.X) - right * _pivot.X, bottom * (1 - _pivot.Y) - top * _pivot.Y);
        Placed();
    }

    /// <summary>Where the anchors put the pivot, seen from the parent's pivot.</summary>
    Vector2 AnchorPoint => Parent == null ? default : (_anchorMin + (_anchorMax - _anchorMin) * _pivot - Parent._pivot) * Parent._size;

    /// <summary>Where it stands when nothing shakes it.</summary>
    Matrix3x2 Rest => _sway == default ? World : Below(Parent, default);

    Matrix3x2 Below(SceneObject? parent, Sway sway)
    {
        Vector3 at = new Vector3(AnchorPoint + _offset, 0) + sway.Position, size = _scale + sway.Scale, turn = _angles + sway.Angles;
        Matrix3x2 local = new(size.X, 0, 0, size.Y, at.X, at.Y);
        if (turn != default)
        {
            (float sx, float cx) = MathF.SinCos(float.DegreesToRadians(turn.X));
            (float sy, float cy) = MathF.SinCos(float.DegreesToRadians(turn.Y));
            (float sz, float cz) = MathF.SinCos(float.DegreesToRadians(turn.Z));
            // What is left of the turned x and y axes when seen from the front.
            local = new(
                cy * cz * size.X, cy * sz * size.X,
                (sx * sy * cz - cx * sz) * size.Y, (sx * sy * sz + cx * cz) * size.Y,
                at.X, at.Y);
        }
        return parent == null ? local : local * parent.World;
    }

    void Placed()
    {
        RefreshSize();
        MarkMoved();
    }

    void RefreshSize()
    {
        Vector2 now = (_anchorMax - _anchorMin) * (Parent?._size ?? default) + _sizeDelta;
        if (now == _size)
            return;
        _size = now;
        Parent?.Arranger?.ChildResized(this);
        MarkChildrenMoved();
        foreach (SceneObject child in _children)
            child.RefreshSize();
        foreach (Component component in _components)
            if (component.Wants.HasFlag(Calls.Resize))
                component.TellResized();
    }

    // Whoever is marked has everything below it marked, so marking stops at the first marked object.
    void MarkMoved()
    {
        if (_moved)
            return;
        _moved = true;
        MarkChildrenMoved();
    }

    void MarkChildrenMoved()
    {
        foreach (SceneObject child in _children)
            child.MarkMoved();
    }
}
