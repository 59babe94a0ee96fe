namespace Ridar;

/// <summary>Whoever has hardly any coins left is offered some, and then less for less.</summary>
sealed class CheckPopGiftboxOffers : LobbyStep
{
    const string First = "modal_shop_giftbox_coin_offer_1", Second = "modal_shop_giftbox_coin_offer_2";

    public override string Name => "checkPopGiftboxOffers";
    public override bool CanWait => true;
    public override bool IsDue => ModalShopItem.IsAvailable(First) && Helpers.settingVXM("giftbox_coin_offer_req_ml")?.canAfford() == true;

    public override Task Run()
    {
        _ = new Server.LogGiftboxOffersSeen();
        return ModalShopItem.MakeInTurn(First, Second);
    }
}
