namespace Ridar;

/// <summary>Makes a button open the shop. While coins are on sale it leads to them, unless a gift waits elsewhere.</summary>
public sealed class ModalShopMaker : Component
{
    const int CoinSaleID = 1;

    [Field] int _startTabId = 1, _coinSaleTabId = 2, _scrollToItemId;

    public void tapOpenShop()
    {
        bool leadsToSale = Sales.IsSaleRunning(CoinSaleID) && !CoinInventoryAlert.IsGiftReady && !BackstagePass.Daily.isClaimable();
        ModalShop.Make(shop => shop.initStartTab(leadsToSale ? _coinSaleTabId : _startTabId, _scrollToItemId));
    }
}
