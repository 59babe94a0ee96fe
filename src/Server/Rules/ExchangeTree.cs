namespace GameServer;

/// <summary>A set of things that can be claimed. Its nodes hang below each other, or below those of the set above.</summary>
sealed class ExchangeTree
{
    readonly Dictionary<int, ExchangeNode> _nodes = [];
    readonly ExchangeTree? _below;

    ExchangeTree(IDesignRow set, ExchangeTree? above, Call call)
    {
        Set = set;
        string table = Values.Text(set.Value("type_table"));
        foreach (IDesignRow row in call.Rules.ActiveRows(table))
            _nodes[row.Id] = new(set, row, call.Me[table][row.Id], call);
        ExchangeNode top = new(set, null, null, call);
        ExchangeNode.Hang(_nodes.Values, id => id == 0 ? top : (above ?? this)._nodes.GetValueOrDefault(id));
        if (set.Int("child_exchanges") is > 0 and var child)
            _below = new(call.Rules.Row("exchanges", child), this, call);
    }

    public IDesignRow Set { get; }

    public ExchangeNode this[int node] => _nodes.GetValueOrDefault(node) ?? throw new Refusal(ReplyCode.Refused, $"'{Set.Value("type_table")}' has no active row {node}");

    /// <summary>The set of that id, with those above and below it.</summary>
    public static ExchangeTree Of(int id, Call call)
    {
        IDesignRow top = call.Rules.Design("exchanges", id) ?? throw new Refusal(ReplyCode.Refused, $"there is no set {id} of things to claim");
        while (call.Rules.Table("exchanges")!.FirstOrDefault(row => row.Int("child_exchanges") == top.Id) is { } above)
            top = above;
        ExchangeTree tree = new(top, null, call);
        while (tree.Set.Id != id)
            tree = tree._below!;
        return tree;
    }
}
