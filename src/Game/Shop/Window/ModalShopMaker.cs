namespace Ridar;

/// <summary>Makes a button open the shop. While coins are on sale it leads to them, unless a sign on the button says that something waits elsewhere.</summary>
public sealed class ModalShopMaker : Component
{
    const int CoinSaleID = 1;

    [Field] int _startTabId = 1, _coinSaleTabId = 2, _scrollToItemId;
    [Field] List<SceneObject> _signs = [];

    public void tapOpenShop()
    {
        bool leadsToSale = Sales.IsSaleRunning(CoinSaleID) && !_signs.Exists(static sign => sign.IsLive);
        ModalShop.Make(shop => shop.initStartTab(leadsToSale ? _coinSaleTabId : _startTabId, _scrollToItemId));
    }
}
