namespace Ridar;

/// <summary>Stands in the window that sells three bingo passes, and sells one alone beside them.</summary>
public sealed class ModalBingoPassPack : Component
{
    [Field] VuzavoviShopItem vuzavoviShopItemBingoPass;
    [Field] ModalShopItem modal;

    protected override void Start()
    {
        vuzavoviShopItemBingoPass.setItem(TypeSelect.Select(Constants.Shop.TypeTableName, Constants.ExchangeNodeIds.ShopItems.BingoPass)!, displayIconText: false, small: false);
        vuzavoviShopItemBingoPass.setModalPrefabKey(modal.type!.getString("key"));
        vuzavoviShopItemBingoPass.onPurchaseComplete += (_, isBought) =>
        {
            if (isBought)
                modal.close();
        };
    }
}
