/*
 * Joins a design row with the player's row for it and decides from both whether the node can be
 * claimed. The tree is built with addChild and then sortChildren, which sets the sibling links
 * that the lock rules read. isClaimable adds the cost to isExchangeable, which checks the
 * exchange, the requirement and isLockedByRules in turn. claim only sends a request and changes
 * nothing in the node; claims reads its count from the player's row each time.
 */
namespace Ridar;

/// <summary>Something that can be claimed, with its cost, payout and requirement, and its place in the tree.</summary>
public sealed class ExchangeNode
{
    readonly List<ExchangeNode> _children = [];
    /// <summary>
    /// -1 means no limit. Without a design row it is 0, and since claims is never below that in
    /// isLockedByRules for an unclaimed node, such a node counts as locked.
    /// </summary>
    readonly int _maxExchanges;
    /// <summary>
    /// Built at level 1 on first use and kept, so a later change in the design row doesn't reach
    /// them; canAfford is still asked anew at each check.
    /// </summary>
    VexmorMLNode? requirement, cost;

    /// <summary>
    /// Either row may be null here, although the properties don't say so. claims then gives 0, but
    /// members that read typeRow, such as typeId and sequenceNumber, need a design row.
    /// </summary>
    internal ExchangeNode(Exchanges exchange, TypeRow? exchangeTypeRow, VexmorRow? exchangeVexmorRow)
    {
        (this.exchange, typeRow, vexmorRow) = (exchange, exchangeTypeRow!, exchangeVexmorRow!);
        _maxExchanges = exchangeTypeRow?.getInt("max_exchanges") ?? 0;
    }

    /// <summary>The node that a design row became.</summary>
    public static ExchangeNode? Get(TypeRow typeRow) => Exchanges.Get(typeRow.table.name)?.getNode(typeRow.id);

    public Exchanges exchange { get; }
    public TypeRow typeRow { get; }
    public VexmorRow vexmorRow { get; }
    public ExchangeNode? parent { get; private set; }
    public IReadOnlyList<ExchangeNode> children => _children;
    public ExchangeNode? siblingPrevious { get; private set; }
    public ExchangeNode? siblingNext { get; private set; }
    public int siblingIndex { get; private set; } = -1;

    public int typeId => typeRow.id;
    public string name => typeRow.getString("name");
    public string typeTableName => typeRow.table.name;
    public int parentNode => typeRow.getInt("parent_node");
    public int sequenceNumber => typeRow.getInt("node_sequence");

    /// <summary>How often it can be claimed; -1 is without end.</summary>
    public int maxClaims => typeRow.getInt("max_exchanges");
    public int claims => vexmorRow?.getInt("claims") ?? 0;
    public bool claimed => claims > 0;

    public VexmorMLNode getCost(float costFuncLevel = 1) => Rule("cost_ml", costFuncLevel);
    public VexmorMLNode getPayout(float payoutFuncLevel = 1) => Rule("payout_ml", payoutFuncLevel);
    public VexmorMLNode getReq(float reqFuncLevel = 1) => Rule("req_ml", reqFuncLevel);

    /// <summary>
    /// A table without the column gives an empty list instead of an error, so cost, payout and
    /// requirement are optional in the design data.
    /// </summary>
    VexmorMLNode Rule(string column, float level) => typeRow.hasColumn(column) ? typeRow.getVXM(column, level) : VexmorML.Make("[]");

    /// <summary>Open to the player: requirements met and not locked.</summary>
    public bool isExchangeable() =>
        !exchange.isExchangable() ? Because("isExchangable failed, node isExchangable") :
        !(requirement ??= getReq()).canAfford() ? Because("isExchangable failed, req failed") :
        !isLockedByRules() || Because("isExchangable failed, isLockedByRules failed");

    /// <summary>Open, and the player can pay for it.</summary>
    public bool isClaimable() => isExchangeable() && (cost ??= getCost()).canAfford();

    /// <summary>
    /// The first rule that applies gives the reason, so the order only decides what is logged. With
    /// a limit of 1 and one claim the node is locked; with -1 the count never locks it.
    /// reqParentNotComplete works the other way round from the rest: it locks the node once its
    /// parent is claimed.
    /// </summary>
    public bool isLockedByRules()
    {
        string? reason =
            _maxExchanges != -1 && claims >= _maxExchanges ? "max claims" :
            exchange.reqChildrenComplete && !allChildrenClaimed() ? "all children not claimed" :
            exchange.reqParentPrevSiblingComplete && !isParentsPrevSiblingComplete() ? "parent previous sibiling not claimed" :
            exchange.reqPrevSiblingComplete && !isPrevSiblingCompete() ? "previous sibiling not claimed" :
            exchange.reqParentNotComplete && parent?.claimed == true ? "parent not claimed" :
            null;
        // Because gives false, so the negation logs the reason and makes the result true; without
        // a reason nothing is logged.
        return reason != null && !Because($"isLockedByRules failed, {reason}");
    }

    /// <summary>
    /// Gives false in every case, so that a check can log its reason and fail in one expression.
    /// </summary>
    bool Because(string reason)
    {
        if (Helpers.IsVerbose)
            Helpers.Log($"Exchanges {exchange.exchangesId} {exchange.typeRow?.getString("name")}: {reason}", category: "exchanges");
        return false;
    }

    /// <summary>
    /// Looks through all levels below, also under children that can't be claimed themselves.
    /// </summary>
    public bool hasClaimableChild() => _children.Exists(static child => child.isClaimable() || child.hasClaimableChild());
    public bool hasExchangeableChild() => _children.Exists(static child => child.isExchangeable());
    /// <summary>
    /// True for a node without children, so reqChildrenComplete doesn't lock a leaf.
    /// </summary>
    public bool allChildrenClaimed() => _children.TrueForAll(static child => child.claimed);
    public int childrenComplete() => _children.Count(static child => child.claimed);
    public ExchangeNode? firstActiveChild() => _children.Find(static child => !child.isLockedByRules());
    public ExchangeNode? lastChild() => _children.LastOrDefault();
    public bool isRootNode() => exchange.rootNodes.Contains(this);
    /// <summary>
    /// The first among its siblings has none before it and passes.
    /// </summary>
    public bool isPrevSiblingCompete() => siblingPrevious?.claimed ?? true;

    /// <summary>Whether, on every level above, the one before was claimed.</summary>
    public bool isParentsPrevSiblingComplete()
    {
        // Begins at the parent, so this node's own previous sibling isn't looked at; a node
        // without a parent passes.
        for (ExchangeNode? above = parent; above != null; above = above.parent)
            if (!above.isPrevSiblingCompete())
                return false;
        return true;
    }

    /// <summary>The claimed share of the nodes that lie so many levels below the children.</summary>
    public float getChildCompleteProgress(int depth)
    {
        // Depth 0 looks at the node's own children, and each step goes one level down. At depth 1,
        // two children with 3 and 1 children of their own, 2 of them claimed, give 2 / 4 = 0.5.
        // Where no nodes lie that deep, the result is 0.
        List<ExchangeNode> level = [this];
        for (; depth > 0; depth--)
            level = [.. level.SelectMany(static node => node._children)];
        int total = level.Sum(static node => node._children.Count);
        return total == 0 ? 0 : level.Sum(static node => node.childrenComplete()) / (float)total;
    }

    public void claim(Reply? onBeforeProcess = null, Reply? onAfterProcess = null) => claim(false, onBeforeProcess, onAfterProcess);

    /// <summary>Asks the server. What it paid stands in the reply under "paid", when its code is 1.</summary>
    public void claim(bool claimAllAvailable, Reply? onBeforeProcess, Reply? onAfterProcess) =>
        _ = new ServerBase.ExchangesComplete(exchange.exchangesId, typeId, claimAllAvailable, onBeforeProcess, onAfterProcess);

    /// <summary>
    /// Sets only the parent; siblingIndex stays -1 and the sibling links stay null until
    /// sortChildren runs.
    /// </summary>
    internal void addChild(ExchangeNode child)
    {
        child.parent = this;
        _children.Add(child);
    }

    internal void sortChildren()
    {
        // The sort is stable, so children with equal sequence numbers keep the order in which they
        // were added.
        ExchangeNode[] sorted = [.. _children.OrderBy(static child => child.sequenceNumber)];
        _children.Clear();
        _children.AddRange(sorted);
        for (int i = 0; i < sorted.Length; i++)
        {
            sorted[i].siblingIndex = i;
            sorted[i].siblingPrevious = i > 0 ? sorted[i - 1] : null;
            sorted[i].siblingNext = i + 1 < sorted.Length ? sorted[i + 1] : null;
        }
    }

    public override string ToString() => $"Exchange: Type Table: {typeTableName} Exchange: {exchange.exchangesId} Type Id: {typeId}";
}
