namespace Engine;

/// <summary>
/// Brings sizes and places in line with what groups, fitters and their contents ask, once a frame. Only what was marked
/// is laid out, the outermost first, and with it what changes its size on the way.
/// </summary>
public static class Layout
{
    /// <summary>Contents that change their size each time they are given one never come to rest.</summary>
    const int MostTimes = 20;

    static readonly PriorityQueue<LayoutNode, int> _queue = new();
    static readonly Queue<Action> _waiting = [];
    static bool _arranging, _changed;
    static int _run;

    /// <summary>After a frame in which something was laid out anew, when every rectangle has its final place.</summary>
    public static event Action? Settled;

    static Layout() => Statics.OnReset(() =>
    {
        _queue.Clear();
        _arranging = _changed = false;
        _waiting.Clear();
        Settled = null;
    });

    /// <summary>Calls once, when this frame's layout is done, also if nothing had to be laid out.</summary>
    public static void AfterNext(Action callback) => _waiting.Enqueue(callback);

    /// <summary>The natural size of something on this object has changed.</summary>
    public static void Mark(SceneObject o)
    {
        if (o.Fitter is { } fitter)
            Add(fitter);
        if (o.Parent?.Arranger is { } group && group.HeedsContentOf(o))
            group.MarkStale();
    }

    /// <summary>Lays out at once what is marked, for those who need final sizes before the frame's layout step.</summary>
    public static void Now()
    {
        if (_arranging)
            return;
        _arranging = true;
        _run++;
        while (_queue.TryDequeue(out LayoutNode? node, out _))
        {
            node.IsQueued = false;
            if (!node.IsRunning || node.Object.IsDestroyed)
                continue;
            _changed = true;
            if (node.Count(_run) > MostTimes)
                Log.Error($"The {node} never comes to rest: its size and its contents' sizes depend on each other. Fix one of them.");
            else
                Guard.Run(node.Arrange);
        }
        _arranging = false;
    }

    internal static void Add(LayoutNode node)
    {
        if (node.IsQueued)
            return;
        node.IsQueued = true;
        int depth = 0;
        for (SceneObject? at = node.Object; at != null; at = at.Parent)
            depth++;
        _queue.Enqueue(node, depth * 2 + node.Order);
    }

    internal static void Run()
    {
        Now();
        if (_changed && Settled is { } settled)
            Guard.Run(settled);
        _changed = false;
        for (int count = _waiting.Count; count > 0; count--)
            Guard.Run(_waiting.Dequeue());
    }

    /// <summary>What an object asks for: its layout element has the first word, then its group, then its pictures and texts.</summary>
    internal static Extent WidthOf(SceneObject o)
    {
        Extent width = o.Arranger?.LayoutWidth ?? default;
        LayoutElement? element = null;
        for (int i = 0; i < o.Components.Count; i++)
            if (o.Components[i] is LayoutElement { IsRunning: true } e)
                element = e;
            else if (o.Arranger == null && o.Components[i] is ILayoutSize size and Component { IsRunning: true })
                width = Extent.Larger(width, size.LayoutWidth);
        return element?.Width(width) ?? width;
    }

    internal static Extent HeightOf(SceneObject o, float width)
    {
        Extent height = o.Arranger?.LayoutHeight(width) ?? default;
        LayoutElement? element = null;
        for (int i = 0; i < o.Components.Count; i++)
            if (o.Components[i] is LayoutElement { IsRunning: true } e)
                element = e;
            else if (o.Arranger == null && o.Components[i] is ILayoutSize size and Component { IsRunning: true })
                height = Extent.Larger(height, size.LayoutHeight(width));
        return element?.Height(height) ?? height;
    }
}
