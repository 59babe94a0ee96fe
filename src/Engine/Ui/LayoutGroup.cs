using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Places the active children of its object. Hidden, destroyed and ignored ones take no room.</summary>
public abstract class LayoutGroup : LayoutNode, ILayoutSize
{
    readonly List<SceneObject> _items = [];
    readonly List<(Vector2 From, Vector2 To)> _places = [];
    Extent _width, _height;
    float _heightFor;
    bool _stale = true, _placing, _placesAll;

    [Field] public Edges Padding { get; set => Set(ref field, value); }

    [Field] public Alignment Align { get; set => Set(ref field, value); }

    /// <summary>From the last child to the first.</summary>
    [Field] public bool Reverse { get; set => Set(ref field, value); }

    public Extent LayoutWidth
    {
        get
        {
            Measure();
            return _width;
        }
    }

    public Extent LayoutHeight(float width)
    {
        Measure();
        if (_heightFor != width)
        {
            _heightFor = width;
            _height = MeasureHeight(width - Padding.Left - Padding.Right);
            _height = _height with { Min = _height.Min + Padding.Top + Padding.Bottom, Preferred = _height.Preferred + Padding.Top + Padding.Bottom };
        }
        return _height;
    }

    internal override int Order => 1;

    /// <summary>Grows with each time that the children are placed.</summary>
    internal int Arranged { get; private set; }

    /// <summary>Whether each child lies below the one before it, or to its right; null where neither is certain.</summary>
    private protected virtual bool? GoesDown => null;

    /// <summary>The active children between two places, counted to the right and down from the top left corner, or all where that is as far as this group knows.</summary>
    internal ReadOnlySpan<SceneObject> Between(Vector2 from, Vector2 to)
    {
        if (GoesDown is not { } down || !_placesAll || _stale || _places.Count != _items.Count)
            return Object.ChildSpan;
        int first = First(down ? from.Y : from.X, down, static (place, at, down) => (down ? place.To.Y : place.To.X) > at);
        int end = First(down ? to.Y : to.X, down, static (place, at, down) => (down ? place.From.Y : place.From.X) >= at);
        return CollectionsMarshal.AsSpan(_items)[first..Math.Max(first, end)];
    }

    int First(float at, bool down, Func<(Vector2 From, Vector2 To), float, bool, bool> isBeyond)
    {
        int first = 0, end = _places.Count;
        while (first < end)
        {
            int middle = (first + end) / 2;
            if (isBeyond(_places[middle], at, down))
                end = middle;
            else
                first = middle + 1;
        }
        return first;
    }

    /// <summary>The children that take part, in the order of their places.</summary>
    private protected List<SceneObject> Items => _items;

    /// <summary>What the items ask for together, without the padding.</summary>
    private protected abstract Extent MeasureWidth();

    private protected abstract Extent MeasureHeight(float width);

    /// <summary>Calls <see cref="Place"/> for every item.</summary>
    private protected abstract void PlaceItems(Vector2 room);

    /// <summary>Whether the children get their widths here, or keep their own.</summary>
    internal abstract bool SetsWidths { get; }
    internal abstract bool SetsHeights { get; }

    /// <summary>Whether the natural size of a child matters here, not only the size that it has.</summary>
    internal virtual bool HeedsContentOf(SceneObject child) => SetsWidths || SetsHeights || child.Fitter != null;

    /// <summary>Something about the children has changed: measures and places them anew, and tells who asks for this group's size.</summary>
    internal void MarkStale()
    {
        if (_stale && IsQueued || !IsRunning)
            return;
        _stale = true;
        Queue();
        Layout.Mark(Object);
    }

    /// <summary>One that takes no part, such as a ground behind the others, may follow this group's own size.</summary>
    internal void ChildResized(SceneObject child)
    {
        if (!_placing && child.Active && child.Get<LayoutElement>() is not { IsRunning: true, Ignore: true })
            MarkStale();
    }

    internal override void Arrange()
    {
        Measure();
        _placing = true;
        _places.Clear();
        Arranged++;
        PlaceItems(Object.Size - new Vector2(Padding.Left + Padding.Right, Padding.Top + Padding.Bottom));
        _placing = false;
    }

    /// <summary>The corner is counted to the right and down, from where the padding ends.</summary>
    private protected void Place(SceneObject item, Vector2 corner, Vector2 size)
    {
        corner += new Vector2(Padding.Left, Padding.Top);
        _places.Add((corner, corner + size));
        item.PlaceInside(corner, size);
    }

    protected override void OnEnable()
    {
        if (Object.Arranger is { } other)
            Log.Error($"Two groups place the children of '{Object.Path}', a {other.GetType().Name} and a {GetType().Name}: keep one.");
        Object.Arranger = this;
        MarkStale();
    }

    protected override void OnDisable()
    {
        if (Object.Arranger == this)
            Object.Arranger = null;
        Layout.Mark(Object);
    }

    protected override void OnChildrenChanged() => MarkStale();

    private protected void Set<T>(ref T field, T value)
    {
        field = value;
        if (Object != null)
            MarkStale();
    }

    void Measure()
    {
        if (!_stale)
            return;
        _stale = false;
        _heightFor = float.NaN;
        _items.Clear();
        _placesAll = !Reverse;
        foreach (SceneObject child in Object.ChildSpan)
            if (child.Active && child.Get<LayoutElement>() is not { IsRunning: true, Ignore: true })
                _items.Add(child);
            else
                _placesAll &= !child.Active;
        if (Reverse)
            _items.Reverse();
        _width = MeasureWidth();
        _width = _width with { Min = _width.Min + Padding.Left + Padding.Right, Preferred = _width.Preferred + Padding.Left + Padding.Right };
    }
}
