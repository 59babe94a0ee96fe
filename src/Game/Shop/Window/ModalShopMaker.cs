namespace Ridar;

/// <summary>Makes a button open the shop. While coins are on sale it leads to them.</summary>
public sealed class ModalShopMaker : Component
{
    const int CoinSaleID = 1;

    [Field] int _startTabId = 1, _coinSaleTabId = 2, _scrollToItemId;

    public void tapOpenShop() => ModalShop.Make(shop => shop.initStartTab(Sales.IsSaleRunning(CoinSaleID) ? _coinSaleTabId : _startTabId, _scrollToItemId));
}
