/*
 * Offers the daub highlighter once the free rounds are over, in up to four areas that the window's
 * row switches on or off. make() fills both shop items first, because whether the ad's area shows
 * depends on the exchange that its item holds. Input pauses while either item is being bought. The
 * areas are worked out again when the backstage pass window has closed, as a purchase there may
 * change what is available.
 */
namespace Ridar;

/// <summary>
/// In the first rounds called numbers light up for everybody. When that is over, players are offered to keep it. The window's row says which
/// ways it shows: {"item_active_ad": 1, "item_active_iap": 1, "item_active_backstage": 0, "item_active_moreoffers": 1}.
/// </summary>
public sealed class ModalFTUEDaubHighlighterEnd : AbstractModalLTO
{
    const int FreeHighlighter = 31, Highlighter = 21;

    [Field] VuzavoviShopItem _adDaubShopItem, _daubShopItem;
    [Field] SceneObject _itemAd, _itemIap, _itemBackstage, _itemMoreOffers;

    public static Task Make(Action<ModalFTUEDaubHighlighterEnd>? initialization = null, string prefabKey = "modal_ftue_daub_highlighter_end") =>
        Make<ModalFTUEDaubHighlighterEnd>(initialization, prefabKey);

    public override void make()
    {
        base.make();
        Offer(_adDaubShopItem, FreeHighlighter);
        Offer(_daubShopItem, Highlighter);
        SetCloseButtonInactive();
        // Hides the ad's area only after a success, so a failed try leaves it there to be tapped
        // again.
        _adDaubShopItem.onPurchaseComplete += (_, success) =>
        {
            if (success)
                disableItemAd();
        };
        determineActiveVuzavovis();
        ShopDelayX();
    }

    public async void tapActivateBackstagePass()
    {
        await ModalShopBackstagePassMulti.Make();
        // The window may have been closed during the wait, and its areas must not be touched then.
        if (!IsClosed)
            determineActiveVuzavovis();
    }

    public async void tapOpenShop()
    {
        await ModalShop.Make(static shop => shop.initStartTab(Constants.Shop.BoostsStartTabID, Highlighter));
        close();
    }

    void Offer(VuzavoviShopItem item, int offer)
    {
        item.setItem(TypeSelect.Select(Constants.Shop.TypeTableName, offer)!, displayIconText: false, small: false);
        item.setModalPrefabKey(type!.getString("key"));
        // Each call has its own variable, so one item's completion can't lift the pause of the
        // other. It is lifted whether or not the purchase succeeded.
        Action? release = null;
        item.onPurchaseBegin += _ => release = interactabilityPause(0);
        item.onPurchaseComplete += (_, _) => release?.Invoke();
    }

    /// <summary>Only one that says so hides while it can't be had.</summary>
    bool IsAdItemAvailable => _adDaubShopItem.shopItemExchange is { typeRow: var offer } free &&
        (free.getReq().canAfford() || !offer.hasColumn("req_fail_action") || offer.getString("req_fail_action") != VuzavoviShopItem.HiddenWhileUnavailable);

    void disableItemAd() => _itemAd.Active = false;

    void determineActiveVuzavovis()
    {
        // Without a row, or with an empty one, the areas stay as the prefab has them.
        if (data is not { Count: > 0 } configuration)
            return;
        _itemAd.Active = Shows("item_active_ad") && IsAdItemAvailable;
        _itemIap.Active = Shows("item_active_iap");
        _itemBackstage.Active = Shows("item_active_backstage");
        _itemMoreOffers.Active = Shows("item_active_moreoffers");

        // A missing key counts as 0 and hides its area.
        bool Shows(string way) => configuration.GetValueForKey(way, 0) > 0;
    }
}
