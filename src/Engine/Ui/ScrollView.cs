using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Moves its content by drags and the wheel. The content's parent is the window that it is seen through, and usually has
/// a mask. Drags across the direction of scrolling are left to a view above that scrolls there.
/// </summary>
public sealed class ScrollView : Component, ITemplateDefaults, IPointerDrag, IPointerWheel
{
    const float EndPull = 12, SnapPull = 9, WheelPull = 18;

    /// <summary>A tap on a list that moves faster stops it, and does no more.</summary>
    const float CatchSpeed = 300;

    /// <summary>A flick at that speed leaves the item, however short it is.</summary>
    const float FlickSpeed = 400;

    /// <summary>Parts of an item may stick out that far and are still seen, in units.</summary>
    const float Overhang = 200;

    readonly List<SceneObject> _awake = [];

    Pointer? _holder;
    Vector2 _grabbed, _grabbedAt, _last, _speed, _seen;
    Vector2? _goal;
    float _pull;
    Tween _tween;
    SceneObject? _snapping;
    int _arranged = -1;

    [Field, AllowNull] public SceneObject Content { get; set; } = null!;

    [Field] public bool Horizontal { get; set; }

    [Field] public bool Vertical { get; set; } = true;

    [Field] public ScrollEnds Ends { get; set; }

    /// <summary>Goes on after it was let go of.</summary>
    [Field] public bool Inertia { get; set; } = true;

    /// <summary>The part of its speed that it still has a second later.</summary>
    [Field] public float Deceleration { get; set; } = 0.135f;

    /// <summary>Units for each step of the wheel.</summary>
    [Field] public float WheelStep { get; set; } = 120;

    /// <summary>Comes to rest with one of the content's children at <see cref="SnapPlace"/>.</summary>
    [Field] public bool Snaps { get; set; }

    [Field] public ScrollPlace SnapPlace { get; set; } = ScrollPlace.Center;

    /// <summary>The content has moved, by whatever cause. At most once a frame.</summary>
    public event Action? Scrolled;

    public event Action? DragBegan;

    public event Action? DragEnded;

    /// <summary>Came to rest at this child of the content.</summary>
    public event Action<SceneObject>? Snapped;

    /// <summary>In units a second, x to the right and y up.</summary>
    public Vector2 Speed => _tween.IsAlive ? _seen : _speed;

    public bool IsDragged => _holder != null;

    /// <summary>How much of the way is done, from 0 at the left and top to 1 at the right and bottom.</summary>
    public Vector2 Progress
    {
        get
        {
            Vector2 way = Way;
            Vector2 first = FirstPlace, at = Place;
            return new(way.X > 0 ? (first.X - at.X) / way.X : 0, way.Y > 0 ? (at.Y - first.Y) / way.Y : 0);
        }
        set
        {
            Stop();
            Place = FirstPlace + Way * value * new Vector2(-1, 1);
        }
    }

    /// <summary>The child of the content that is nearest to where items snap to.</summary>
    public SceneObject? Current => Nearest(Place);

    /// <summary>Whether any of that item, at any depth of the content, lies within the window.</summary>
    public bool Shows(SceneObject item)
    {
        Rect window = Window.WorldRect, rect = item.WorldRect;
        return rect.Left < window.Right && rect.Right > window.Left && rect.Bottom < window.Top && rect.Top > window.Bottom;
    }

    /// <summary>The content's children without those far outside of the window, where a mask hides them and a group has put them in order.</summary>
    internal ReadOnlySpan<SceneObject> InSight
    {
        get
        {
            if (Content.Arranger is not { } group || Content.Angles != default || Scale is not { X: > 0, Y: > 0 } scale || Window.Get<Mask>() is not { IsRunning: true })
                return Content.ChildSpan;
            Rect window = Window.Rect, content = Content.Rect;
            Vector2 corner = Place + new Vector2(content.Left, content.Top) * scale, far = new(Overhang);
            return group.Between(
                (new Vector2(window.Left - corner.X, corner.Y - window.Top) - far) / scale,
                (new Vector2(window.Right - corner.X, corner.Y - window.Bottom) + far) / scale);
        }
    }

    SceneObject Window => Content.Parent!;

    Vector2 Place
    {
        get => new(Content.Position.X, Content.Position.Y);
        set => Content.Position = new(value, Content.Position.Z);
    }

    /// <summary>How much larger the content is than its window.</summary>
    Vector2 Way => Vector2.Max(Vector2.Zero, Content.Size * Scale - Window.Size);

    Vector2 Scale => new(Content.Scale.X, Content.Scale.Y);

    /// <summary>Where the content begins: at the window's left and top edge.</summary>
    Vector2 FirstPlace => new(
        Window.Rect.Left - Content.Rect.Left * Scale.X,
        Window.Rect.Top - Content.Rect.Top * Scale.Y);

    /// <summary>The child "content".</summary>
    public void FillDefaults() => Content ??= Object.Find("content")!;

    /// <summary>Ends every motion where it is.</summary>
    public void Stop()
    {
        _tween.Kill();
        _goal = null;
        _snapping = null;
        _speed = default;
    }

    /// <summary>Moves until an item, at any depth of the content, shows at that place, or as near to it as the ends allow.</summary>
    public Tween ScrollTo(SceneObject item, ScrollPlace place = ScrollPlace.Center, float seconds = 0.4f)
    {
        Layout.Now();
        Stop();
        Vector2 end = PlaceFor(item, place);
        if (seconds <= 0)
            Place = end;
        return _tween = Tween.To(this, static v => v.Place, static (v, at) => v.Place = at, end, seconds).Ease(Ease.InOutSine).RealTime();
    }

    /// <summary>Lets the content change, such as grow at its start, while that item of it stays where it is seen.</summary>
    public void Hold(SceneObject item, Action change)
    {
        Layout.Now();
        Vector2 from = Place, seen = Window.ToLocal(item.WorldRect.Center);
        change();
        Layout.Now();
        Vector2 way = seen - Window.ToLocal(item.WorldRect.Center);
        Place += new Vector2(Horizontal ? way.X : 0, Vertical ? way.Y : 0);
        way = Place - from;
        (_last, _grabbed, _goal) = (_last + way, _grabbed + way, _goal + way);
    }

    public bool TakesDrag(Pointer pointer)
    {
        Vector2 way = Vector2.Abs(pointer.Position - pointer.PressedAt);
        bool across = way.X > way.Y;
        return Scrolls(across) || !HasTakerAbove(across) && Scrolls(!across);
    }

    public void OnDragReady(Pointer pointer)
    {
        if (_holder != null || _speed.Length() < CatchSpeed)
            return;
        if (!Snaps)
            Stop();
        pointer.CancelClick();
    }

    public void OnDragBegin(Pointer pointer)
    {
        if (_holder != null)
            return;
        Stop();
        _holder = pointer;
        _grabbedAt = Window.ToLocal(pointer.Position);
        Vector2 beyond = -Excess(Place);
        _grabbed = Place - beyond + new Vector2(Loosen(beyond.X, Window.Size.X), Loosen(beyond.Y, Window.Size.Y));
        DragBegan?.Invoke();
    }

    public void OnDrag(Pointer pointer)
    {
        if (pointer != _holder)
            return;
        Vector2 at = _grabbed + Window.ToLocal(pointer.Position) - _grabbedAt;
        if (Ends != ScrollEnds.None)
        {
            Vector2 beyond = -Excess(at);
            at -= beyond;
            if (Ends == ScrollEnds.Elastic)
                at += new Vector2(Stretch(beyond.X, Window.Size.X), Stretch(beyond.Y, Window.Size.Y));
        }
        Move(at);
    }

    public void OnDragEnd(Pointer pointer)
    {
        if (pointer != _holder)
            return;
        _holder = null;
        if (!Inertia)
            _speed = default;
        if (Snaps)
            Snap(NextFrom(Place, _speed));
        DragEnded?.Invoke();
    }

    public bool OnWheel(Pointer pointer)
    {
        Vector2 wheel = pointer.Wheel;
        if (!Scrolls(across: false) && Scrolls(across: true) && wheel.X == 0 && !HasTakerAbove(across: false))
            wheel = new(-wheel.Y, 0);
        if (!(wheel.X != 0 && Scrolls(across: true) || wheel.Y != 0 && Scrolls(across: false)))
            return false;
        _tween.Kill();
        if (Snaps)
            Snap(NextFrom(_goal ?? Place, -wheel * FlickSpeed));
        else
        {
            Vector2 at = (_goal ?? Place) - wheel * WheelStep;
            _goal = Ends == ScrollEnds.None ? at : at + Excess(at);
            _pull = WheelPull;
        }
        return true;
    }

    protected override void OnEnable()
    {
        FillDefaults();
        if (Content?.Parent == null)
            throw new InvalidOperationException("A scroll view needs its Content, which hangs in the window that it is seen through. Set it while adding the view.");
        _last = Place;
        Content.Scroller = this;
        Layout.Settled += KeepInside;
    }

    protected override void OnDisable()
    {
        Layout.Settled -= KeepInside;
        bool moving = _holder != null || _goal != null;
        _holder = null;
        Stop();
        if (!Exists(Content) || Content.Parent == null)
            return;
        Content.Scroller = null;
        if (Object.IsLive)
            foreach (SceneObject child in Content.ChildSpan)
                child.Sleep(false);
        _awake.Clear();
        _arranged = -1;
        if (Snaps && moving && Current is { } item)
            Place = PlaceFor(item, SnapPlace);
        KeepInside();
    }

    protected override void Update()
    {
        float seconds = Clock.RealDelta;
        _seen = seconds > 0 ? (Place - _last) / seconds : default;
        if (_holder != null)
            _speed = Vector2.Lerp(_seen, _speed, MathF.Exp(-20 * seconds));
        else if (!_tween.IsAlive && (_goal != null || _speed != default || Ends != ScrollEnds.None && Excess(Place) != default))
            Glide(seconds);

        LetSleep();
        if (Place == _last)
            return;
        _last = Place;
        Scrolled?.Invoke();
    }

    /// <summary>Items out of sight are not updated.</summary>
    void LetSleep()
    {
        ReadOnlySpan<SceneObject> seen = InSight;
        int now = Content.Arranger?.Arranged ?? 0;
        if (now == _arranged && seen.SequenceEqual(CollectionsMarshal.AsSpan(_awake)))
            return;
        foreach (SceneObject item in now == _arranged ? CollectionsMarshal.AsSpan(_awake) : Content.ChildSpan)
            item.Sleep(true);
        foreach (SceneObject item in seen)
            item.Sleep(false);
        _arranged = now;
        _awake.Clear();
        _awake.AddRange(seen);
    }

    void Glide(float seconds)
    {
        Vector2 at = Place, excess = Ends == ScrollEnds.None ? default : Excess(at);
        Glide(ref at.X, ref _speed.X, _goal?.X, excess.X, seconds);
        Glide(ref at.Y, ref _speed.Y, _goal?.Y, excess.Y, seconds);
        if (Ends == ScrollEnds.Hard)
            at += Excess(at);
        Move(at);
        if (_goal == null || _speed != default || Vector2.DistanceSquared(Place, _goal.Value) > 0.01f)
            return;
        _goal = null;
        if (_snapping is { } item)
        {
            _snapping = null;
            Snapped?.Invoke(item);
        }
    }

    void Glide(ref float at, ref float speed, float? goal, float excess, float seconds)
    {
        if (goal is { } to)
            Spring.Pull(ref at, ref speed, to, _pull, seconds);
        else if (excess != 0)
            Spring.Pull(ref at, ref speed, at + excess, EndPull, seconds);
        else
        {
            at += speed * seconds;
            speed *= MathF.Pow(Deceleration, seconds);
            if (MathF.Abs(speed) < 5)
                speed = 0;
        }
    }

    void Move(Vector2 at)
    {
        Vector2 now = Place;
        at = new(Horizontal ? at.X : now.X, Vertical ? at.Y : now.Y);
        if (at != now)
            Place = at;
    }

    void Snap(SceneObject? item)
    {
        if (item == null)
            return;
        _snapping = item;
        _goal = PlaceFor(item, SnapPlace);
        _pull = SnapPull;
    }

    /// <summary>The item that a motion from there ends at.</summary>
    SceneObject? NextFrom(Vector2 at, Vector2 speed)
    {
        SceneObject? here = Nearest(at), next = Nearest(at + speed * (Deceleration is > 0 and < 1 ? -1 / MathF.Log(Deceleration) : 0));
        if (here == null || next != here || MathF.Max(MathF.Abs(speed.X), MathF.Abs(speed.Y)) < FlickSpeed)
            return next;

        float least = float.MaxValue;
        foreach (SceneObject item in Content.Children)
        {
            Vector2 way = PlaceFor(item, SnapPlace) - at;
            float length = way.Length();
            if (item.Active && item != here && length < least && Vector2.Dot(way, speed) > 0)
                (next, least) = (item, length);
        }
        return next;
    }

    SceneObject? Nearest(Vector2 at)
    {
        SceneObject? nearest = null;
        float least = float.MaxValue;
        foreach (SceneObject item in Content.Children)
            if (item.Active && Vector2.DistanceSquared(PlaceFor(item, SnapPlace), at) is var distance && distance < least)
                (nearest, least) = (item, distance);
        return nearest;
    }

    /// <summary>Where the content has to be for an item to show at that place of the window.</summary>
    Vector2 PlaceFor(SceneObject item, ScrollPlace place)
    {
        Rect window = Window.Rect, r = item.Rect;
        Vector2 a = Window.ToLocal(item.ToWorld(r.Min)), b = Window.ToLocal(item.ToWorld(r.Max));
        Vector2 min = Vector2.Min(a, b), max = Vector2.Max(a, b);
        Vector2 way = place switch
        {
            ScrollPlace.Start => new(window.Left - min.X, window.Top - max.Y),
            ScrollPlace.End => new(window.Right - max.X, window.Bottom - min.Y),
            _ => window.Center - (min + max) / 2,
        };
        Vector2 at = Place + new Vector2(Horizontal ? way.X : 0, Vertical ? way.Y : 0);
        return Ends == ScrollEnds.None ? at : at + Excess(at);
    }

    /// <summary>The way back from there to the nearest place with no gap between the content's end and the window's.</summary>
    Vector2 Excess(Vector2 at)
    {
        Rect window = Window.Rect;
        Vector2 min = at + Content.Rect.Min * Scale, size = Content.Size * Scale;
        return new(
            Horizontal ? Excess(min.X, size.X, window.Left, window.Width, Content.Pivot.X) : 0,
            Vertical ? Excess(min.Y, size.Y, window.Bottom, window.Height, Content.Pivot.Y) : 0);
    }

    static float Excess(float min, float size, float windowMin, float window, float pivot) =>
        size <= window ? windowMin + (window - size) * pivot - min : // small contents stay where their pivot is
        min > windowMin ? windowMin - min :
        min + size < windowMin + window ? windowMin + window - min - size : 0;

    /// <summary>Contents that were laid out anew don't slide into their place.</summary>
    void KeepInside()
    {
        if (_holder == null && !_tween.IsAlive && _speed == default && Ends != ScrollEnds.None && Excess(Place) is var excess && excess != default)
            Place += excess;
    }

    bool Scrolls(bool across) => (across ? Horizontal : Vertical) && (across ? Way.X : Way.Y) > 0.5f;

    bool HasTakerAbove(bool across)
    {
        for (ScrollView? above = Object.Parent?.GetAbove<ScrollView>(); above != null; above = above.Object.Parent?.GetAbove<ScrollView>())
            if (above.Scrolls(across))
                return true;
        return false;
    }

    /// <summary>Beyond its end the content follows the pointer less and less.</summary>
    static float Stretch(float beyond, float window) => beyond * window * 0.55f / (MathF.Abs(beyond) * 0.55f + window);

    /// <summary>How far the pointer had gone for that much of a <see cref="Stretch"/>.</summary>
    static float Loosen(float stretched, float window) => stretched * window / (0.55f * MathF.Max(1, window - MathF.Abs(stretched)));
}
