namespace Ridar;

/// <summary>
/// One offer as displays show it that data fills: a row of the table "shop_items", or a package that lasts for a while. It knows what
/// it costs and gives, tells when it can be bought or no longer, and buys itself in the way that its "pricing" asks for.
/// </summary>
public sealed partial class ShopItem
{
    public enum ItemType { Sale = 0, AdView = 1, IAP = 2, VXM = 3, None = 4 }

    readonly VexmorRow? _row;
    readonly ParentState? _state;

    public ShopItem(int shopItemId) : this(TypeSelect.Select("shop_items", shopItemId)) { }

    public ShopItem(TypeRow? shopItem)
    {
        type = shopItem;
        if (shopItem == null)
            return;
        _row = Game.Me!.getRowSet("shop_items").getOrCreate(shopItem.id);
        offeringType = shopItem.hasColumn("pricing") ? shopItem.getEnum<ItemType>("pricing") : ItemType.None;
        _state = offeringType switch
        {
            ItemType.Sale => new StateSale(this, Context.Get<SalePackages>()?.getSpecificSale(shopItem.getInt("cost"))),
            ItemType.AdView => new StateAdView(this),
            ItemType.IAP => new StateIAP(this),
            ItemType.VXM => new StateVXM(this),
            _ => new ParentState(this),
        };
        _row.onUpdate += rowUpdated;
        checkAvailable();
    }

    public ShopItem(SalePackages.Sale sale)
    {
        offeringType = ItemType.Sale;
        _state = new StateSale(this, sale);
        checkAvailable();
    }

    /// <summary>Whether it can be bought has changed.</summary>
    public event Action? onUpdateAvailablilty;

    public TypeRow? type { get; }
    public ItemType offeringType { get; } = ItemType.None;

    /// <summary>Whether the player can buy it now, or once more.</summary>
    public bool available { get; private set; }

    /// <summary>As it stands on the button; empty where that shows things.</summary>
    public string price => _state?.Price ?? "";
    public VexmorMLNode? cost => _state?.Cost;
    public VexmorMLNode? payout => _state?.Payout;

    /// <summary>By how many percent it costs less than it is worth.</summary>
    public int discount => _state?.Discount ?? 0;

    public int id => type?.id ?? Sale?.id ?? 0;

    /// <summary>Where it stands among others: -1 comes first, then the highest.</summary>
    public int priority => type != null && type.hasColumn("priority") ? type.getInt("priority") : Sale?.priority ?? 0;

    /// <summary>-1 for an offer that stays.</summary>
    public int endTime => Sale?.endTime ?? -1;

    SalePackages.Sale? Sale => (_state as StateSale)?.Sale;

    void rowUpdated(VexmorRow row) => checkAvailable();

    public void checkAvailable()
    {
        bool now = _state?.isAvailable() == true;
        if (now == available)
            return;
        available = now;
        onUpdateAvailablilty?.Invoke();
    }

    /// <summary>What displays are filled from: the row and its "display_content", and what this kind of offer adds.</summary>
    public TieInDataSource getDataSource()
    {
        Map shown = type != null && type.hasColumn("display_content") && type.getJsonDictionary("display_content") is { } content ? new(content) : [];
        (shown["shop_item"], shown["payout"]) = (this, payout);
        _state?.setupDisplayContent(shown);
        if (shown.ContainsKey("discount") || discount > 0)
        {
            int percent = shown.TryGetValue("discount", out object? given) ? Values.IntOrZero(given) : discount;
            (shown["discount"], shown["discountAmount"]) = (percent > 0, Helpers.Percent(percent / 100.0));
        }
        var source = new TieInDataSource(shown);
        if (type != null)
            source.setTypeRow(type);
        return source;
    }

    /// <summary>Lets the player pay. Gives what was paid out; null when nothing was, and the player knows why.</summary>
    /// <param name="convertItems">The server may convert at once what the player has too much of.</param>
    public async Task<VexmorMLNode?> buy(bool convertItems = false, Map? purchaseData = null)
    {
        if (_state == null)
            return null;
        Map data = new(purchaseData ?? []) { ["shopItemId"] = id };
        (ServerRequest? reply, string whyNot) = await _state.Buy(data, convertItems);
        if (reply != null)
            return Helpers.ServerRequestPayout(reply, "payout");
        if (whyNot.Length > 0 && !Helpers.settingBool("disable_shop_item_failure_message", false))
            await ModalMessage.Refuse(new(whyNot));
        return null;
    }

    /// <summary>To be called when nobody shows it any more.</summary>
    public void dispose()
    {
        if (_row != null)
            _row.onUpdate -= rowUpdated;
        _state?.dispose();
    }
}
