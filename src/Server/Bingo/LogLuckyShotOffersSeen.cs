namespace GameServer;

sealed class LogLuckyShotOffersSeen : Command
{
    protected override void Run() => Me["stats"]["lucky_shot_offers_seen"].Add("c", 1);
}
