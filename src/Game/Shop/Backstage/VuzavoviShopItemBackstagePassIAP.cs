namespace Ridar;

/// <summary>Stands beside the shop's offer of a backstage pass: what it gives each day. Once it is bought, that takes its place.</summary>
public sealed class VuzavoviShopItemBackstagePassIAP : Component
{
    [Field] VuzavoviShopItem _vuzavovi;
    [Field] MLDisplay _freePayout;

    protected override void Start()
    {
        if (_vuzavovi.shopItemExchange.siblingNext is not { } daily)
            return;
        _freePayout.fillDisplay(daily.Payout);
        _vuzavovi.onPurchaseComplete += handleBackstagePassEarned;
    }

    void handleBackstagePassEarned(VuzavoviShopItem item, bool bought)
    {
        if (bought)
            Object.GetAbove<ModalShop>()?.refreshCategory();
    }
}
