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
    Vector2 anchorMin = new(0.5f), anchorMax = new(0.5f), pivot = new(0.5f), offset, sizeDelta, size;
    Vector3 angles, scale = Vector3.One;
    float z;
    Sway sway;
    Matrix3x2 world;
    bool moved = true;
    int changedIn = -9, changedBefore = -99;

    public Vector2 AnchorMin { get => anchorMin; set { anchorMin = value; Placed(); } }
    public Vector2 AnchorMax { get => anchorMax; set { anchorMax = value; Placed(); } }
    public Vector2 Pivot { get => pivot; set { pivot = value; Placed(); MarkChildrenMoved(); } }

    /// <summary>From the anchor to the pivot.</summary>
    public Vector2 Offset { get => offset; set { offset = value; MarkMoved(); } }

    public Vector2 SizeDelta { get => sizeDelta; set { sizeDelta = value; Placed(); } }

    /// <summary>The size of the rectangle, before scale.</summary>
    public Vector2 Size
    {
        get => size;
        set => SizeDelta = value - (anchorMax - anchorMin) * (Parent?.size ?? default);
    }

    /// <summary>The rectangle in the object's own space, whose origin is the pivot.</summary>
    public Rect Rect => new(-pivot * size, size);

    /// <summary>From the parent's pivot to this one's.</summary>
    public Vector3 Position
    {
        get => new(AnchorPoint + offset, z);
        set
        {
            offset = new Vector2(value.X, value.Y) - AnchorPoint;
            z = value.Z;
            MarkMoved();
        }
    }

    public Vector3 Scale { get => scale; set { scale = value; MarkMoved(); } }

    /// <summary>Turns around x and y show as flattening: at 90 degrees the object is seen from its edge, at 180 mirrored. What spins in a tilted plane hangs in a tilted object.</summary>
    public Vector3 Angles { get => angles; set { angles = value; MarkMoved(); } }

    public float Angle { get => angles.Z; set { angles.Z = value; MarkMoved(); } }

    /// <summary>Add to it and take away again what was added.</summary>
    internal Sway Sway { get => sway; set { sway = value; MarkMoved(); } }

    /// <summary>From the object's own space to the world's, whose origin is the middle of the screen.</summary>
    public Matrix3x2 World
    {
        get
        {
            if (moved)
            {
                Matrix3x2 now = Below(Parent, sway);
                if (now != world && Clock.Frame != changedIn)
                    (changedBefore, changedIn) = (changedIn, Clock.Frame);
                world = now;
                moved = false;
            }
            return world;
        }
    }

    /// <summary>Seen to move. One that jumped once, or came to rest some frames ago, is still.</summary>
    internal bool IsMoving => Clock.Frame - changedIn < 4 && changedIn - changedBefore < 4;

    public Vector3 WorldPosition
    {
        get
        {
            float depth = 0;
            for (SceneObject? at = this; at != null; at = at.Parent)
                depth += at.z;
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
        anchorMin = Vector2.Zero;
        anchorMax = Vector2.One;
        sizeDelta = new(-left - right, -top - bottom);
        offset = new(left * (1 - pivot.X) - right * pivot.X, bottom * (1 - pivot.Y) - top * pivot.Y);
        Placed();
    }

    /// <summary>Where the anchors put the pivot, seen from the parent's pivot.</summary>
    Vector2 AnchorPoint => Parent == null ? default : (anchorMin + (anchorMax - anchorMin) * pivot - Parent.pivot) * Parent.size;

    /// <summary>Where it stands when nothing shakes it.</summary>
    Matrix3x2 Rest => sway == default ? World : Below(Parent, default);

    Matrix3x2 Below(SceneObject? parent, Sway sway)
    {
        Vector3 at = new Vector3(AnchorPoint + offset, 0) + sway.Position, size = scale + sway.Scale, turn = angles + sway.Angles;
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
        Vector2 now = (anchorMax - anchorMin) * (Parent?.size ?? default) + sizeDelta;
        if (now == size)
            return;
        size = now;
        Parent?.Arranger?.ChildResized();
        MarkChildrenMoved();
        foreach (SceneObject child in children)
            child.RefreshSize();
        foreach (Component component in components)
            if (component.Wants.HasFlag(Calls.Resize))
                component.TellResized();
    }

    // Whoever is marked has everything below it marked, so marking stops at the first marked object.
    void MarkMoved()
    {
        if (moved)
            return;
        moved = true;
        MarkChildrenMoved();
    }

    void MarkChildrenMoved()
    {
        foreach (SceneObject child in children)
            child.MarkMoved();
    }
}
