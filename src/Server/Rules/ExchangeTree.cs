namespace GameServer;

/// <summary>
/// What can be claimed once what was claimed before it. A set of nodes is a design table; nodes hang below each other or below
/// those of the set above. Asked for one node at a time, so nothing is built.
/// </summary>
sealed class ExchangeTree(int id, Call call)
{
    public DesignRow Set { get; } = call.World.Design["exchanges"][id] ?? throw new Refusal(ReplyCode.Refused, $"there is no set {id} of things to claim");

    ExchangeTree? Above => call.World.Design["exchanges"].FirstOrDefault(row => row.Int("child_exchanges") == id) is { } row ? new(row.Id, call) : null;
    ExchangeTree? Below => Set.Int("child_exchanges") is > 0 and var child ? new(child, call) : null;
    string Table => Set.Text("type_table");

    public DesignRow Node(int node) => Active().FirstOrDefault(row => row.Id == node) ?? throw new Refusal(ReplyCode.Refused, $"'{Table}' has no active row {node}");

    public Row Player(DesignRow node) => call.Me[Table][node.Key];

    IEnumerable<DesignRow> Active() => call.World.Design[Table].Where(static row => row["active"] is null || row.Int("active") == 1);

    bool Claimed(DesignRow node) => Player(node).Int("claims") > 0;

    /// <summary>Those with the same parent, in their order.</summary>
    List<DesignRow> Siblings(DesignRow node) => [.. Active().Where(other => other.Int("parent_node") == node.Int("parent_node")).OrderBy(static other => other.Int("node_sequence"))];

    bool PreviousClaimed(DesignRow node)
    {
        List<DesignRow> siblings = Siblings(node);
        return siblings.IndexOf(node) is var at && (at == 0 || Claimed(siblings[at - 1]));
    }

    /// <summary>The node above and the set that it is in.</summary>
    (ExchangeTree Tree, DesignRow Node)? Parent(DesignRow node)
    {
        ExchangeTree tree = Above ?? this;
        return node.Int("parent_node") is not 0 and var parent && tree.Active().FirstOrDefault(row => row.Id == parent) is { } found ? (tree, found) : null;
    }

    public bool IsOpen(DesignRow node) =>
        Met(Set) && Met(node) &&
        (node.Int("max_exchanges") is var most && (most == -1 || Player(node).Int("claims") < most)) &&
        (!Asks("req_children_complete") || Children(node).All(static child => child.Tree.Claimed(child.Node))) &&
        (!Asks("req_parent_prev_sibling_complete") || ParentsPreviousClaimed(node)) &&
        (!Asks("req_prev_sibling_complete") || PreviousClaimed(node)) &&
        (!Asks("req_parent_not_complete") || Parent(node) is not { } parent || !parent.Tree.Claimed(parent.Node));

    bool Asks(string column) => Set.Int(column) == 1;

    bool Met(DesignRow row) => new VexmorMLNode(row["req_ml"] ?? new List<object?>(), call.Rules).canAfford();

    bool ParentsPreviousClaimed(DesignRow node)
    {
        for (var above = Parent(node); above is { } parent; above = parent.Tree.Parent(parent.Node))
            if (!parent.Tree.PreviousClaimed(parent.Node))
                return false;
        return true;
    }

    IEnumerable<(ExchangeTree Tree, DesignRow Node)> Children(DesignRow node)
    {
        List<ExchangeTree> below = Below is { } set ? [set] : [];
        if (Above == null)
            below.Add(this);
        return below.SelectMany(tree => tree.Active().Where(child => child.Int("parent_node") == node.Id).Select(child => (tree, child)));
    }
}
