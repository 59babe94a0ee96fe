namespace GameServer;

/// <summary>A set of things that can be claimed. Its nodes hang below each other, or below those of the set above.</summary>
sealed class ExchangeTree
{
    readonly Dictionary<int, ExchangeNode> _nodes = [];
    readonly ExchangeTree? _below;
    readonly Call _call;

    ExchangeTree(IDesignRow set, ExchangeTree? above, Call call)
    {
        (Set, _call) = (set, call);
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

    public bool Has(int node) => _nodes.ContainsKey(node);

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

    /// <summary>The set whose nodes stand in that table; null when there is none.</summary>
    public static ExchangeTree? Of(string table, Call call) =>
        call.Rules.Table("exchanges")!.FirstOrDefault(set => Values.Text(set.Value("type_table")) == table) is { } found ? Of(found.Id, call) : null;

    /// <summary>
    /// Takes the price of a node, gives its payout, and counts: up to so many times. Null when it is locked or can't be paid for. What
    /// was bought for money comes as it was promised with the order, also when it is locked by now.
    /// </summary>
    /// <param name="said">What the game said beside the node.</param>
    public List<object?>? Claim(int id, int most = 1, Map? said = null)
    {
        ExchangeNode node = this[id];
        List<object?> paid = [];
        int claims = 0;
        while (claims < most && Sell(node, said ?? []) is { } payout)
        {
            paid.AddRange(Payer.Pay(payout, _call));
            node.Player.Add("claims", 1);
            claims++;
            if (node.Row.Int("max_exchanges") == -1 && node.Cost.tokens.Count == 0)
                break; // free and without end: once is all
        }
        if (claims == 0)
            return null;
        _call.Me["exchanges"][Set.Id]["last_claimed"] = id;
        foreach (ClaimEffect feature in _call.World.Features.Each<ClaimEffect>(_call))
            _call.Let(feature, () => feature.Apply(this, node, claims));
        return paid;
    }

    /// <summary>What a node gives now.</summary>
    public VexmorMLNode Payout(ExchangeNode node, Map said) =>
        _call.World.Features.Each<ClaimEffect>(_call).Select(feature => feature.Payout(this, node, said)).FirstOrDefault(static payout => payout != null) ??
        node.Row.Rule("payout_ml", _call.Rules, Set.Value("economy_payout_func_column") is string factor ? EconomyLevel.Factor(_call.Rules, factor) : 1);

    VexmorMLNode? Sell(ExchangeNode node, Map said)
    {
        VexmorMLNode cost = node.Cost;
        if (node.Product > 0 || cost.tokens.Count == 0 && node.siblingPrevious != null)
            if (Order.Paid(node.OfferName, _call) is { } order)
                return order.Take();
            else if (node.Product > 0)
                return null;
        if (!node.IsOpen || !cost.canAfford())
            return null;
        cost.charge();
        return Payout(node, said);
    }
}
