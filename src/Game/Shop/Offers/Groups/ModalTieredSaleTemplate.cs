/*
 * Offers the children of a shop category in item slots that are fixed in the prefab. The base's
 * make themes the ornaments, then has Fill pair slots with offers. Purchased decides after each
 * purchase whether the window stays.
 */
namespace Ridar;

/// <summary>One thing in three sizes, the largest first.</summary>
public sealed class ModalTieredSaleTemplate : ModalOfferGroup
{
    [Field] List<VuzavoviShopItem> _vuzavoviShopItems;
    [Field] List<Image> _ornamentImages = [];

    protected override int Set => Constants.ExchangeIds.ShopCategories;

    public static Task Make(Action<ModalTieredSaleTemplate>? initialization, string prefabKey) => Make<ModalTieredSaleTemplate>(initialization, prefabKey);

    public static bool IsAvailable(int categoryId) => IsAvailable(Constants.ExchangeIds.ShopCategories, categoryId);

    protected override void ShowTheme(TypeRow theme)
    {
        for (int i = 0; i < _ornamentImages.Count; i++)
            Helpers.SetContent(_ornamentImages[i], theme.getRaw($"ornament_sprite_{i + 1}"));
    }

    protected override void Fill(IReadOnlyList<ExchangeNode> offers)
    {
        for (int i = 0; i < _vuzavoviShopItems.Count; i++)
        {
            // Slots fill from the back: with three slots and two offers, offer 0 takes slot 2,
            // offer 1 slot 1, and slot 0 is hidden and never reaches Items.
            VuzavoviShopItem item = _vuzavoviShopItems[^(i + 1)];
            if (item.Object.Active = i < offers.Count)
                Add(item, offers[i]);
        }
    }

    /// <summary>Who has bought one that can be bought again is done here.</summary>
    protected override void Purchased(VuzavoviShopItem item, bool success)
    {
        // The first test needs a success; the second closes after a failure too, once no shown
        // item can be exchanged.
        if (success && Group!.firstActiveChild() == item.shopItemExchange || !Items.Any(static item => item.shopItemExchange.isExchangeable()))
            close();
    }
}
