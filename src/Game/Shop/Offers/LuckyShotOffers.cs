namespace Ridar;

/// <summary>Balls for players who like the last shot, and then fewer for less.</summary>
sealed class LuckyShotOffers : IOffersShots
{
    const string First = "modal_shop_lucky_shot_offer_1", Second = "modal_shop_lucky_shot_offer_2";

    internal static bool AreDue => Helpers.settingVXM("lucky_shot_repeat_offer_req_ml")?.canAfford() == true && ModalShopItem.IsAvailable(First);

    internal static Task Show()
    {
        _ = new Server.LogLuckyShotOffersSeen();
        return ModalShopItem.MakeInTurn(First, Second);
    }

    async Task<bool> IOffersShots.Offer()
    {
        if (!AreDue)
            return false;
        await Show();
        return true;
    }
}
