using System.Numerics;

namespace Ridar;

/// <summary>
/// A speech bubble that hangs on the thing that it explains, on a side where all of it can be seen. It goes with the next tap, wherever
/// that is. <see cref="TooltipFactory"/> opens them.
/// </summary>
public abstract class TooltipBase : Component, IPointerPress, IPointerClick
{
    /// <summary>The side of the anchor that the bubble is on, and where it extends to from its tail.</summary>
    public enum Orientation
    {
        North = 0, NorthEast = 1, NorthWest = 2, South = 3, SouthEast = 4, SouthWest = 5,
        East = 6, EastNorth = 7, EastSouth = 8, West = 9, WestNorth = 10, WestSouth = 11,
    }

    /// <summary>From the middle of a small anchor to the bubble, from the edge of a larger one, and from the bubble's corner to its tail.</summary>
    const float Distance = 30, Gap = 6, Corner = 60;

    /// <summary>On an anchor that has shrunk to less, such as a reward that is about to hop in, it isn't seen: no scale would make up for that.</summary>
    const float Smallest = 0.05f;

    [Field] SceneObject _tooltipTail;
    [Field] Sound? _audioClip;
    [Field] float _animateInTime = 0.25f, _animateOutTime = 0.25f;

    Action? _follow;
    Orientation _wanted;
    int _openedIn;
    bool _stayOnScreen, _closing, _moved;

    /// <summary>0 while it is closed, and 1 when it is open.</summary>
    float _grown;

    public Orientation orientation { get; private set; }

    /// <summary>What it hangs on.</summary>
    public SceneObject parent { get; private set; } = null!;

    /// <summary>As large as it is on an anchor that is neither grown nor shrunk. That may still be growing.</summary>
    public float inverseScale { get; private set; } = 1;

    /// <param name="stayOnScreen">A tap leaves it open.</param>
    /// <param name="duration">Seconds until it closes by itself; below 0 it waits for a tap.</param>
    protected void initialize(SceneObject anchor, Orientation orientation = Orientation.South, bool stayOnScreen = false, float duration = -1)
    {
        (parent, _wanted, _stayOnScreen, _openedIn) = (anchor, orientation, stayOnScreen, Clock.Frame);
        Object.SetParent(anchor);
        Object.Angle = -anchor.WorldAngle;
        // Above everything else, also where the anchor stands in a list that cuts off what sticks out.
        Object.GetOrAdd<Group>().Order = Math.Max(CanvasManager.GetSortOrderForLayer(CanvasManager.Layer.TopMost), CanvasManager.GetSortOrderOf(anchor));
        Layout.Now();
        Moved();
        Follow();
        Screen.Resized += Moved;
        MonoModal.OnModalOpen += Covered;

        SoundPlayer.PlaySoundClip(_audioClip);
        Sequence opening = new Sequence().Owner(this).Append(Grow(1, _animateInTime).Ease(Ease.OutBack));
        if (duration > 0)
            opening.AppendInterval(duration).Append(close);
    }

    public void close()
    {
        if (_closing || !Exists(this))
            return;
        _closing = true;
        Tweens.Kill(this);
        Grow(0, _animateOutTime).Ease(Ease.InQuart).OnComplete(Object.Destroy);
    }

    Tween Grow(float to, float seconds) => Tween.To(this, static bubble => bubble._grown, static (bubble, grown) => bubble._grown = grown, to, seconds).Owner(this);

    // Taps on the bubble are no taps on the button that it hangs on.
    void IPointerClick.OnPointerClick(Pointer pointer) { }

    protected override void Update()
    {
        if (!Exists(parent))
        {
            Object.Destroy(); // what it hangs on was copied, and it with that
            return;
        }
        Layout.AfterNext(_follow ??= Follow); // the anchor's tweens are still to come in this frame
        if (!_stayOnScreen && Clock.Frame > _openedIn)
            foreach (Pointer pointer in Input.Pointers)
                if (pointer.WentDown)
                    close();
    }

    protected override void OnDestroy()
    {
        Screen.Resized -= Moved;
        MonoModal.OnModalOpen -= Covered;
        TooltipFactory.OnTooltipDestroy(this);
    }

    void Moved() => _moved = true;

    void Follow()
    {
        Vector2 scale = parent.WorldScale;
        if (MathF.Min(scale.X, scale.Y) < Smallest)
        {
            Object.Scale = new(0);
            return;
        }
        if (_moved || 1 / scale.X != inverseScale)
        {
            (_moved, inverseScale) = (false, 1 / scale.X);
            ChooseSide();
        }
        Object.Scale = new(_grown * inverseScale);
    }

    /// <summary>A window has opened over what it explains.</summary>
    void Covered(MonoModal window)
    {
        if (Exists(parent) && parent.GetAbove<MonoModal>() != window)
            close();
    }

    /// <summary>The wanted side, a like one, or any other, whichever is the first that has room.</summary>
    void ChooseSide()
    {
        Object.Scale = new(inverseScale);
        int family = (int)_wanted / 3 * 3;
        if (!Fits(_wanted) && !Fits(family, 3) && !Fits(0, 12))
            Place(_wanted);
    }

    bool Fits(int first, int count)
    {
        for (int i = first; i < first + count; i++)
            if (Fits((Orientation)i))
                return true;
        return false;
    }

    bool Fits(Orientation side)
    {
        Place(side);
        return Object.IsFullyVisibleFrom(CanvasManager.GetLayer(CanvasManager.Layer.TopMost));
    }

    void Place(Orientation side)
    {
        orientation = side;
        Vector2 way = ((int)side / 3) switch { 0 => new(0, 1), 1 => new(0, -1), 2 => new(1, 0), _ => new(-1, 0) };
        Vector2 across = new(MathF.Abs(way.Y), MathF.Abs(way.X));
        float lean = ((int)side % 3) switch { 0 => 0, 1 => 1, _ => -1 };
        Vector2 point = new Vector2(0.5f) - way / 2 - across * lean / 2;

        Rect anchor = parent.WorldRect;
        float reach = MathF.Max(Distance, MathF.Abs(Vector2.Dot(anchor.Size, way)) / 2 + Gap);
        float aside = lean * MathF.Min(Corner, Vector2.Dot(Object.Size, across) / 2);
        Vector2 at = anchor.Center + way * reach - across * aside;
        Object.Pivot = point;
        Object.WorldPosition = new(at, 0);

        _tooltipTail.AnchorMin = _tooltipTail.AnchorMax = point;
        _tooltipTail.Offset = across * aside;
        _tooltipTail.Angle = way.X == 0 ? way.Y > 0 ? 0 : 180 : way.X > 0 ? -90 : 90;
    }
}
