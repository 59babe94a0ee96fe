namespace GameServer;

/// <summary>A product that gives something by itself, alone or on a shelf of the shop that counts how often the player has had it.</summary>
sealed class OfferedProduct(string name, DesignRow product, IDesignRow? item, Call call) : StoreOffer(name)
{
    public const string Products = "iaps", Items = "shop_items";

    Row? Mine => item == null ? null : call.Me[Items][item.Id];

    public override int Product => product["payout"] == null ? 0 : product.Id;
    public override bool IsOpen => item == null || item.Int("active") == 1 && item.Rule("req_ml", call.Rules).canAfford() &&
        item.Int("max_buys") is var most && (most == -1 || Mine!.Int("buys") < most);

    public override VexmorMLNode Payout(Map said) => ShopPayout.OfProduct(call.Rules, call.Rules.Row(Products, product.Id), item);

    public override List<object?> Give(Order order)
    {
        Mine?.Add("buys", 1);
        return Payer.Pay(order.Take(), call);
    }

    /// <summary>Null when that isn't one.</summary>
    public static OfferedProduct? Of(string name, string table, int id, Call call)
    {
        IDesignRow? item = table == Items && call.Rules.Design(Items, id) is { } found && Values.Text(found.Value("pricing")) == "IAP" ? found : null;
        int? product = table == Products ? id : item?.Int("iap");
        return product is { } one && call.Design[Products][one] is { } row ? new(name, row, item, call) : null;
    }
}
