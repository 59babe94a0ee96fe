namespace Ridar;

/// <summary>Whoever has hardly any coins left is offered some, and at the next visit less for less.</summary>
sealed class CheckPopGiftboxOffers : LobbyStep
{
    public override string Name => "checkPopGiftboxOffers";
    public override bool CanWait => true;
    public override bool IsDue => ModalShopItem.IsAvailable(Offer) && Helpers.settingVXM("giftbox_coin_offer_req_ml")?.canAfford() == true;

    static string Offer => Game.Me!.getRowSet("stats").getOrCreate("giftbox_offers_seen").getInt("day") == 0
        ? "modal_shop_giftbox_coin_offer_1" : "modal_shop_giftbox_coin_offer_2";

    public override Task Run()
    {
        string offer = Offer;
        _ = new Server.LogGiftboxOffersSeen();
        return ModalShopItem.Make(null, offer);
    }
}
