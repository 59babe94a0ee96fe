using System.Numerics;

namespace Engine;

/// <summary>Places the active children of its object. Hidden, destroyed and ignored ones take no room.</summary>
public abstract class LayoutGroup : LayoutNode, ILayoutSize
{
    readonly List<SceneObject> items = [];
    Extent width, height;
    float heightFor;
    bool stale = true, placing;

    [Field] public Edges Padding { get; set => Set(ref field, value); }

    [Field] public Alignment Align { get; set => Set(ref field, value); }

    /// <summary>From the last child to the first.</summary>
    [Field] public bool Reverse { get; set => Set(ref field, value); }

    public Extent LayoutWidth
    {
        get
        {
            Measure();
            return width;
        }
    }

    public Extent LayoutHeight(float width)
    {
        Measure();
        if (heightFor != width)
        {
            heightFor = width;
            height = MeasureHeight(width - Padding.Left - Padding.Right);
            height = height with { Min = height.Min + Padding.Top + Padding.Bottom, Preferred = height.Preferred + Padding.Top + Padding.Bottom };
        }
        return height;
    }

    internal override int Order => 1;

    /// <summary>The children that take part, in the order of their places.</summary>
    private protected List<SceneObject> Items => items;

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
        if (stale && IsQueued || !IsRunning)
            return;
        stale = true;
        Queue();
        Layout.Mark(Object);
    }

    internal void ChildResized()
    {
        if (!placing)
            MarkStale();
    }

    internal override void Arrange()
    {
        Measure();
        placing = true;
        PlaceItems(Object.Size - new Vector2(Padding.Left + Padding.Right, Padding.Top + Padding.Bottom));
        placing = false;
    }

    /// <summary>The corner is counted to the right and down, from where the padding ends.</summary>
    private protected void Place(SceneObject item, Vector2 corner, Vector2 size) =>
        item.PlaceInside(corner + new Vector2(Padding.Left, Padding.Top), size);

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
        if (!stale)
            return;
        stale = false;
        heightFor = float.NaN;
        items.Clear();
        for (int i = 0; i < Object.Children.Count; i++)
            if (Object.Children[i] is { Active: true } child && child.Get<LayoutElement>() is not { IsRunning: true, Ignore: true })
                items.Add(child);
        if (Reverse)
            items.Reverse();
        width = MeasureWidth();
        width = width with { Min = width.Min + Padding.Left + Padding.Right, Preferred = width.Preferred + Padding.Left + Padding.Right };
    }
}
