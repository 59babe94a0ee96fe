namespace Common;

/// <summary>
/// Something that can be claimed, and its place among the others. What it waits for is worked out here, for the game's buttons
/// as for the server. It has the design rows of its set and its own, and the player's; a node that only holds the top ones
/// together has none.
/// </summary>
public abstract class ClaimNode<T>(IDesignRow? set, IDesignRow? row) where T : ClaimNode<T>
{
    readonly List<T> _children = [];

    readonly int _maxExchanges = row?.Int("max_exchanges") ?? 0, _mostThatDay = row?.Int("most_that_day") ?? 0;

    protected abstract IRuleRow? playerRow { get; }

    /// <summary>The server's clock.</summary>
    protected abstract int now { get; }

    public T? parent { get; private set; }
    public IReadOnlyList<T> children => _children;
    public T? siblingPrevious { get; private set; }
    public T? siblingNext { get; private set; }
    public int siblingIndex { get; private set; } = -1;

    public int parentNode => row?.Int("parent_node") ?? 0;
    public int sequenceNumber => row?.Int("node_sequence") ?? 0;
    public int claims => Values.IntOrZero(playerRow?.Value("claims"));
    public bool claimed => claims > 0;

    public bool allChildrenClaimed() => _children.TrueForAll(static child => child.claimed);
    public bool isPrevSiblingCompete() => siblingPrevious?.claimed ?? true;

    /// <summary>Whether, on every level above, the one before was claimed.</summary>
    public bool isParentsPrevSiblingComplete()
    {
        for (T? above = parent; above != null; above = above.parent)
            if (!above.isPrevSiblingCompete())
                return false;
        return true;
    }

    /// <summary>Its turn comes on another day: enough others of its set were claimed today.</summary>
    public bool isForAnotherDay => _mostThatDay > 0 && !claimed && parent?._children.Count(static other => other.wasClaimedToday) >= _mostThatDay;

    bool wasClaimedToday => claimed && Values.IntOrZero(playerRow?.Value("last_claim_time")) / Seconds.Day == now / Seconds.Day;

    /// <summary>What keeps it locked; null when nothing does.</summary>
    protected string? LockedBy() =>
        _maxExchanges != -1 && claims >= _maxExchanges ? "max claims" :
        isForAnotherDay ? "enough others claimed today" :
        Asks("req_children_complete") && !allChildrenClaimed() ? "all children not claimed" :
        Asks("req_parent_prev_sibling_complete") && !isParentsPrevSiblingComplete() ? "parent previous sibiling not claimed" :
        Asks("req_prev_sibling_complete") && !isPrevSiblingCompete() ? "previous sibiling not claimed" :
        Asks("req_parent_not_complete") && parent?.claimed == true ? "parent not claimed" :
        null;

    bool Asks(string rule) => set?.Int(rule) == 1;

    /// <summary>Puts the nodes of a set below their parents, in their order. One whose parent isn't found hangs nowhere.</summary>
    public static void Hang(IEnumerable<T> nodes, Func<int, T?> find)
    {
        HashSet<T> parents = [];
        foreach (T node in nodes)
            if (find(node.parentNode) is { } above)
            {
                node.parent = above;
                above._children.Add(node);
                parents.Add(above);
            }
        foreach (T above in parents)
            above.Sort();
    }

    void Sort()
    {
        T[] sorted = [.. _children.OrderBy(static child => child.sequenceNumber)];
        _children.Clear();
        _children.AddRange(sorted);
        for (int i = 0; i < sorted.Length; i++)
        {
            sorted[i].siblingIndex = i;
            sorted[i].siblingPrevious = i > 0 ? sorted[i - 1] : null;
            sorted[i].siblingNext = i + 1 < sorted.Length ? sorted[i + 1] : null;
        }
    }
}
