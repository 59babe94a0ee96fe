namespace Ridar;

/// <summary>Something that can be claimed, with its cost, payout and requirement, and its place in the tree.</summary>
public sealed class ExchangeNode : ClaimNode<ExchangeNode>
{
    readonly VexmorRowSet? _playerRows;

    internal ExchangeNode(Exchanges exchange, TypeRow? exchangeTypeRow, VexmorRowSet? playerRows) : base(exchange.typeRow, exchangeTypeRow) =>
        (this.exchange, typeRow, _playerRows) = (exchange, exchangeTypeRow!, playerRows);

    /// <summary>The node that a design row became.</summary>
    public static ExchangeNode? Get(TypeRow typeRow) => Exchanges.Get(typeRow.table.name)?.getNode(typeRow.id);

    public Exchanges exchange { get; }
    public TypeRow typeRow { get; }

    /// <summary>The player's row of it. The server may have taken it away since, and given another.</summary>
    public VexmorRow vexmorRow => field is { isStored: true } ? field : field = _playerRows!.getOrCreate(typeId);

    protected override IRuleRow? playerRow => _playerRows == null ? null : vexmorRow;
    protected override int now => ServerTime.Now;

    public int typeId => typeRow.id;
    public string name => typeRow.getString("name");
    public string typeTableName => typeRow.table.name;

    /// <summary>How often it can be claimed; -1 is without end.</summary>
    public int maxClaims => typeRow.getInt("max_exchanges");

    public VexmorMLNode getCost(float costFuncLevel = 1) => Rule("cost_ml", costFuncLevel);
    public VexmorMLNode getPayout(float payoutFuncLevel = 1) => Rule("payout_ml", payoutFuncLevel);
    public VexmorMLNode getReq(float reqFuncLevel = 1) => Rule("req_ml", reqFuncLevel);

    VexmorMLNode Rule(string column, float level) => typeRow.hasColumn(column) ? typeRow.getVXM(column, level) : VexmorML.Make("[]");

    /// <summary>Open to the player: requirements met and not locked.</summary>
    public bool isExchangeable() =>
        !exchange.isExchangable() ? Because("isExchangable failed, node isExchangable") :
        !Affords("req_ml") ? Because("isExchangable failed, req failed") :
        !isLockedByRules() || Because("isExchangable failed, isLockedByRules failed");

    /// <summary>Open, and the player can pay for it.</summary>
    public bool isClaimable() => isExchangeable() && Affords("cost_ml");

    public bool isLockedByRules() => LockedBy() is { } reason && !Because($"isLockedByRules failed, {reason}");

    /// <summary>Days until its turn comes, when it would be open but for others that come first; or else 0.</summary>
    public int daysToWait => !IsWaiting ? 0 : 1 + parent!.children.Count(other => other.siblingIndex < siblingIndex && other.IsWaiting) / typeRow.getInt("most_that_day");

    bool IsWaiting => isForAnotherDay && Affords("req_ml");

    /// <summary>Reads the cell's own tokens, without a copy: screens ask this of every node that they show.</summary>
    bool Affords(string column) => typeRow.Rule(column, RuleWorld.Instance).canAfford();

    bool Because(string reason)
    {
        if (Helpers.IsVerbose)
            Helpers.Log($"Exchanges {exchange.exchangesId} {exchange.typeRow?.getString("name")}: {reason}", category: "exchanges");
        return false;
    }

    public bool hasClaimableChild() => children.Any(static child => child.isClaimable() || child.hasClaimableChild());
    public bool hasExchangeableChild() => children.Any(static child => child.isExchangeable());
    public int childrenComplete() => children.Count(static child => child.claimed);
    public ExchangeNode? firstActiveChild() => children.FirstOrDefault(static child => !child.isLockedByRules());
    public ExchangeNode? lastChild() => children.LastOrDefault();
    public bool isRootNode() => exchange.rootNodes.Contains(this);

    /// <summary>The claimed share of the nodes that lie so many levels below the children.</summary>
    public float getChildCompleteProgress(int depth)
    {
        List<ExchangeNode> level = [this];
        for (; depth > 0; depth--)
            level = [.. level.SelectMany(static node => node.children)];
        int total = level.Sum(static node => node.children.Count);
        return total == 0 ? 0 : level.Sum(static node => node.childrenComplete()) / (float)total;
    }

    public ServerBase.ServerCommand claim(Reply? onBeforeProcess = null, Reply? onAfterProcess = null) => claim(false, onBeforeProcess, onAfterProcess);

    /// <summary>Asks the server. What it paid stands in the reply under "paid", when its code is 1.</summary>
    public ServerBase.ServerCommand claim(bool claimAllAvailable, Reply? onBeforeProcess, Reply? onAfterProcess) =>
        new ServerBase.ExchangesComplete(exchange.exchangesId, typeId, claimAllAvailable, onBeforeProcess, onAfterProcess);

    public override string ToString() => $"Exchange: Type Table: {typeTableName} Exchange: {exchange.exchangesId} Type Id: {typeId}";
}
