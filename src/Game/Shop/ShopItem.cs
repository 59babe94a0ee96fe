namespace Ridar;

/// <summary>One thing that the shop offers: a row of the table "shop_items", or an offer that lasts for a while.</summary>
public sealed class ShopItem
{
    public ShopItem(int shopItemId) => type = TypeSelect.Select("shop_items", shopItemId);

    public ShopItem(SalePackages.Sale sale) => this.sale = sale;

    public TypeRow? type { get; }
    public SalePackages.Sale? sale { get; }

    /// <summary>Where it stands in the shop: -1 comes first, then the highest.</summary>
    public int priority => sale?.priority ?? (type != null && type.hasColumn("priority") ? type.getInt("priority") : 0);

    /// <summary>Whether the player can buy it now, or once more.</summary>
    public bool available => sale?.isAvailable ?? (type != null && type.getInt("active") == 1 && type.getVXM("req_ml").canAfford() &&
        type.getInt("max_buys") is var most && (most == -1 || Game.Me!.getRowSet("shop_items").getOrCreate(type.id).getInt("buys") < most));
}
