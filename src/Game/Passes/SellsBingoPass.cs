namespace Ridar;

sealed class SellsBingoPass : IOffersPass
{
    public Task OfferPass() => ModalShopItem.MakeBingoPassShop();
}
