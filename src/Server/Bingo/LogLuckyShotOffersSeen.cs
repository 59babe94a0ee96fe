namespace GameServer;

/// <summary>Counts the offers, and remembers after how many rounds they came.</summary>
sealed class LogLuckyShotOffersSeen : Command
{
    protected override void Run()
    {
        Count("lucky_shot_offers_seen");
        Me.Personal["lucky_shot_repeat_offer_last_games_played"] = Me["stats"]["games_played"].Int("c");
    }
}
