namespace Ridar;

/// <summary>Whether something is on sale for the player now.</summary>
public static class Sales
{
    public static bool IsSaleRunning(int saleId) => ShopPayout.IsRunning(RuleWorld.Instance, saleId);

    /// <param name="saleShopItem">A row of "sale_shop_items", if there is one.</param>
    public static bool IsItemOnSale(TypeRow? saleShopItem) => saleShopItem != null && IsSaleRunning(saleShopItem.getInt("sale_id"));
}
