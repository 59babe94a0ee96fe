namespace Engine;

/// <summary>
/// All tweens and sequences that are running. They are found by what they animate, by their owner or by their id; those
/// inside a sequence are its own business.
/// </summary>
public static class Tweens
{
    static readonly List<RunningTween> _running = [], _graves = [];

    /// <summary>How fast everything runs, on top of each one's own speed.</summary>
    public static float Speed { get; set; } = 1;

    static Tweens() => Statics.OnReset(() =>
    {
        _running.Clear();
        Speed = 1;
    });

    /// <summary>Whether any is there, playing or not.</summary>
    public static bool Any(object key)
    {
        foreach (RunningTween node in _running)
            if (Is(node, key))
                return true;
        return false;
    }

    /// <summary>All of them, to be told anything: <c>foreach (Tween tween in Tweens.Of(coin)) tween.Pause();</c></summary>
    public static List<Tween> Of(object key)
    {
        List<Tween> found = [];
        foreach (RunningTween node in _running)
            if (Is(node, key))
                found.Add(new(node));
        return found;
    }

    public static void Kill(object key)
    {
        for (int i = 0; i < _running.Count; i++)
            if (Is(_running[i], key))
                _running[i].Kill();
    }

    /// <summary>Sends them to their end, with all that happens on the way or silently. Endless ones go on.</summary>
    public static void Complete(object key, bool callbacks = true)
    {
        for (int i = 0, count = _running.Count; i < count; i++)
            if (Is(_running[i], key))
                _running[i].Complete(callbacks);
    }

    static bool Is(RunningTween node, object key) => node is { Parent: null, IsDead: false } &&
        (ReferenceEquals(node.Target, key) || ReferenceEquals(node.Owner, key) || key.Equals(node.Id));

    internal static Tween Start(RunningTween node)
    {
        node.Born();
        _running.Add(node);
        return new(node);
    }

    internal static void Run()
    {
        float scaled = Clock.Delta * Speed, real = MathF.Min(Clock.RealDelta, Clock.LongestDelta) * Speed;
        bool untidy = false;
        // What begins meanwhile has its first move in the next frame.
        for (int i = 0, count = _running.Count; i < count; i++)
        {
            RunningTween node = _running[i];
            if (node.Parent == null && !node.IsDead)
                Run(node, node.IsRealTime ? real : scaled);
            untidy |= node.Parent != null || node.IsDead;
        }
        if (untidy)
            Tidy();
    }

    static void Run(RunningTween node, float seconds)
    {
        try
        {
            if (node.IsAbandoned)
                node.Kill();
            else
                node.Frame(seconds);
        }
        catch (Exception error)
        {
            Log.Error(error, $"A tween of {node.Target ?? node.Owner ?? node.Id ?? "nobody"}, which ends here");
            node.Kill();
        }
    }

    static void Tidy()
    {
        _running.RemoveAll(static node =>
        {
            if (node.Parent == null && node.IsDead)
                _graves.Add(node);
            return node.Parent != null || node.IsDead;
        });
        foreach (RunningTween node in _graves)
            node.Recycle();
        _graves.Clear();
    }
}
