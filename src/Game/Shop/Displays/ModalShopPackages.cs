namespace Ridar;

/// <summary>Packages to swipe through. Its row in the table "prefabs" names them, as a <see cref="ShopDisplay"/> takes them.</summary>
public sealed class ModalShopPackages : MonoModalAnimated
{
    [Field] ShopCarousel _offers;

    /// <summary>Whether there is one that the player can buy.</summary>
    public static bool IsAvailable(string prefabKey) => Helpers.GetPrefabData(prefabKey)?.GetList<int>("_sale_themes") is { } themes &&
        Context.Get<SalePackages>()?.activeSalePackages.Any(sale => themes.Contains(sale.theme)) == true;

    public override void make()
    {
        base.make();
        _offers.onNoShopItemsAvailable += close;
        _offers.fillWith(data ?? []);
    }
}
