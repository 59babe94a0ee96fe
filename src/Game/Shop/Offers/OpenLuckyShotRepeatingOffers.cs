namespace Ridar;

/// <summary>Every so many rounds, players who like the last shot are offered balls for it, and then fewer for less.</summary>
sealed class OpenLuckyShotRepeatingOffers : PregameStep
{
    const string First = "modal_shop_lucky_shot_offer_1", Second = "modal_shop_lucky_shot_offer_2";

    public override string Name => "openLuckyShotRepeatingOffers";
    public override bool CanWait => true;

    public override bool IsDue
    {
        get
        {
            int games = Game.Me!.getRowSet("stats").getOrCreate("games_played").getInt("c"), last = Game.Me.personal.getInt("lucky_shot_repeat_offer_last_games_played");
            return (last == 0 || games - last >= Helpers.settingInt("lucky_shot_repeating_offer_games_played_offset")) && games >= Helpers.settingInt("lucky_shot_repeating_offer_pregame") &&
                Helpers.settingVXM("lucky_shot_repeat_offer_req_ml")?.canAfford() == true && ModalShopItem.IsAvailable(First);
        }
    }

    public override Task Run()
    {
        _ = new Server.LogLuckyShotOffersSeen();
        return ModalShopItem.MakeInTurn(First, Second);
    }
}
