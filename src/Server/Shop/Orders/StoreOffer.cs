namespace GameServer;

/// <summary>Something that is sold for money.</summary>
/// <param name="name">A table and what stands there: "shop_items.12".</param>
abstract class StoreOffer(string name)
{
    public string Name => name;

    /// <summary>What it costs; 0 when it isn't sold for money.</summary>
    public abstract int Product { get; }

    /// <summary>Whether the player may have it now.</summary>
    public abstract bool IsOpen { get; }

    /// <summary>The game claims it when it was paid for. Everything else comes with the receipt.</summary>
    public virtual bool IsClaimed => false;

    /// <summary>Only the command that it was bought for claims it, such as a game that the player begins when they like.</summary>
    public virtual bool Waits => false;

    /// <summary>What it gives now.</summary>
    /// <param name="said">What the game said of the order, such as what the player has chosen.</param>
    public abstract VexmorMLNode Payout(Map said);

    /// <summary>Gives it for an order that was paid.</summary>
    public abstract List<object?> Give(Order order);

    /// <summary>What the game says that it buys a product for.</summary>
    public static StoreOffer? Of(DesignRow product, Map said, Call call)
    {
        return Of(said.TryGetValue("iap_exchange_key", out object? node) ? Values.Text(node)
            : Number("salePackageId") is > 0 and var package ? $"{OfferedPackage.Table}.{package}"
            : Number("shopItemId") is > 0 and var item ? $"{OfferedProduct.Items}.{item}"
            : $"{OfferedProduct.Products}.{product.Id}", call);

        int Number(string field) => Values.IntOrZero(said.GetValueOrDefault(field));
    }

    /// <summary>Null when there is none of that name.</summary>
    public static StoreOffer? Of(string name, Call call)
    {
        if (name.Split('.') is not [var table, var key] || !Number.TryRead(key, out int id))
            return null;
        if (table == OfferedPackage.Table)
            return SalePackage.Find(call.Design, id) is { } package ? new OfferedPackage(name, package, call) : null;
        if (OfferedProduct.Of(name, table, id, call) is { } product)
            return product;
        return ExchangeTree.Of(table, call) is { } tree && tree.Has(id) ? new OfferedNode(name, tree, id, call) : null;
    }
}
