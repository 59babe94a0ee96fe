namespace GameServer;

/// <summary>Something that the player may claim.</summary>
sealed class ExchangeNode : ClaimNode<ExchangeNode>
{
    readonly IDesignRow _set;
    readonly Call _call;

    public ExchangeNode(IDesignRow set, IDesignRow? row, Row? player, Call call) : base(set, row) =>
        (_set, Row, Player, _call, playerRow) = (set, row!, player!, call, player == null ? null : call.Rules.Wrap(player));

    public IDesignRow Row { get; }

    /// <summary>The set that it stands in.</summary>
    public int Set => _set.Id;

    /// <summary>The table that its row stands in.</summary>
    public string Table => Values.Text(_set.Value("type_table"));

    /// <summary>What an order for it says that it is for.</summary>
    public string OfferName => $"{Table}.{Row.Id}";

    /// <summary>The player's row of it.</summary>
    public Row Player { get; }

    protected override IRuleRow? playerRow { get; }
    protected override int now => _call.World.Now;

    /// <summary>The product that is its price; 0 when it costs no money.</summary>
    public int Product => Cost.tokens is [VexmorMLLeafIAP bought] ? bought.typeId : 0;

    public VexmorMLNode Cost => Row.Rule("cost_ml", _call.Rules);

    /// <summary>Others come first, or it was claimed often enough.</summary>
    public bool IsLocked => LockedBy() != null;

    public bool IsOpen => _set.Rule("req_ml", _call.Rules).canAfford() && Row.Rule("req_ml", _call.Rules).canAfford() && !IsLocked;
}
