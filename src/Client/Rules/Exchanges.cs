namespace Ridar;

/// <summary>
/// One set of things that can be claimed: rooms, episodes, shop items, collections. Its nodes form a tree, which may go on
/// in a child set. The tree is built once; what it answers follows the player's rows.
/// </summary>
public sealed class Exchanges
{
    static readonly Dictionary<int, Exchanges> _Cache = [];

    readonly OrderedDictionary<int, ExchangeNode> _nodeMap = [];
    readonly int _id;

    static Exchanges() => Statics.OnReset(_Cache.Clear);

    public Exchanges(int exchangeTypeId, Exchanges? parent = null)
    {
        _id = exchangeTypeId;
        this.parent = parent;
        typeRow = TypeSelect.Select("exchanges", _id);
        string table = typeRow?.getString("type_table") ?? "";
        if (TypeSelect.Exists(table) && Game.Me![table] is { } playerRows)
            foreach (TypeRow row in RuleWorld.Instance.ActiveRows(table))
                _nodeMap[row.id] = new(this, row, playerRows);
        ExchangeNode.Hang(_nodeMap.Values, id => id == 0 ? rootNodesParent ??= new(this, null, null) : (parent ?? this).getNode(id));
        if (typeRow?.getInt("child_exchanges") is > 0 and var childId)
            child = Get(childId, this);
    }

    public Exchanges? parent { get; }
    public Exchanges? child { get; }
    public TypeRow? typeRow { get; }

    /// <summary>Stands above the top-level nodes; null when there are none.</summary>
    public ExchangeNode? rootNodesParent { get; private set; }
    public int exchangesId => _id;
    public IReadOnlyList<ExchangeNode> rootNodes => rootNodesParent?.children ?? [];

    /// <summary>The player's row of the whole set; screens watch it.</summary>
    public VexmorRow exchangeVexmorRowInstance => Game.Me!.getRowSet("exchanges").getOrCreate(_id);

    /// <summary>The set of that id. A set that hangs below another one is built from the top of its chain.</summary>
    public static Exchanges Get(int exchangesId, Exchanges? parent = null)
    {
        if (_Cache.TryGetValue(exchangesId, out Exchanges? known))
            return known;
        if (parent == null && TypeSelect.Select("exchanges")?.where("child_exchanges", "=", exchangesId).first is { } above)
        {
            parent = Get(above.id);
            if (_Cache.TryGetValue(exchangesId, out known)) // building the parent has built it
                return known;
        }
        return _Cache[exchangesId] = new(exchangesId, parent);
    }

    public static Exchanges? Get(string typeTableName) =>
        TypeSelect.Select("exchanges")?.firstWith("type_table", typeTableName) is { } row ? Get(row.id) : null;

    public static IReadOnlyList<ExchangeNode> GetRootNodes(int exchangesId) => Get(exchangesId).rootNodes;

    public static void ClearExchangesCache() => _Cache.Clear();

    public ExchangeNode? getNode(int nodeId) => _nodeMap.GetValueOrDefault(nodeId);

    public bool isExchangable() => typeRow?.Rule("req_ml", RuleWorld.Instance).canAfford() ?? true;

    public bool hasExchangeableChild() => getExhangeableChild() != null;

    public ExchangeNode? getExhangeableChild() => rootNodes.FirstOrDefault(node => node.isExchangeable());
}
