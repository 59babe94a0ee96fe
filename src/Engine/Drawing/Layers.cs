using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// The parts of the scene that are drawn one after the other: the tree itself, and every group with an order of its own,
/// each without the ordered groups inside it. Who looks for what a pointer hits goes through them backwards.
/// </summary>
static class Layers
{
    static readonly List<Layer> _all = [];

    static Layers() => Statics.OnReset(_all.Clear);

    public static void Set(Group group)
    {
        Remove(group);
        if (group.Order is { } order)
            _all.Add(new(group.Object, order));
    }

    public static void Remove(Group group)
    {
        for (int i = _all.Count - 1; i >= 0; i--)
            if (_all[i].Top == group.Object)
                _all.RemoveAt(i);
    }

    /// <summary>From the lowest to the topmost; of equal ones, the later in the tree lies higher.</summary>
    public static ReadOnlySpan<Layer> Sorted()
    {
        if (!_all.Exists(static layer => layer.Top == Scene.Root))
            _all.Add(new(Scene.Root, 0));
        // Few, and nearly always in order already.
        for (int i = 1; i < _all.Count; i++)
            for (int j = i; j > 0 && IsBelow(_all[j], _all[j - 1]); j--)
                (_all[j], _all[j - 1]) = (_all[j - 1], _all[j]);
        return CollectionsMarshal.AsSpan(_all);
    }

    static bool IsBelow(Layer a, Layer b) => a.Order != b.Order ? a.Order < b.Order : IsBefore(a.Top, b.Top);

    static bool IsBefore(SceneObject a, SceneObject b)
    {
        int down = Depth(b) - Depth(a);
        for (int i = down; i > 0; i--)
            b = b.Parent!;
        for (int i = down; i < 0; i++)
            a = a.Parent!;
        if (a == b)
            return down > 0;
        while (a.Parent != b.Parent)
            (a, b) = (a.Parent!, b.Parent!);
        return a.SiblingIndex < b.SiblingIndex;
    }

    static int Depth(SceneObject o)
    {
        int depth = 0;
        for (SceneObject? at = o.Parent; at != null; at = at.Parent)
            depth++;
        return depth;
    }

    public readonly record struct Layer(SceneObject Top, int Order)
    {
        /// <summary>A destroyed one stays listed until the end of the frame.</summary>
        public bool IsSeen => Top is { IsLive: true, IsDestroyed: false };
    }
}
