/*
 * Tells whether the bingo pass shop is available, and opens it.
 */
namespace Ridar;

sealed class SellsBingoPass : IOffersPass
{
    public bool CanOfferPass => ModalShopItem.IsAvailable(ModalShopItem.BingoPassShop);

    public Task OfferPass() => ModalShopItem.MakeBingoPassShop();
}
