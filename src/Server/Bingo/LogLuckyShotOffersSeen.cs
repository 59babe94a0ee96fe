namespace GameServer;

sealed class LogLuckyShotOffersSeen : Command
{
    protected override void Run() => Count("lucky_shot_offers_seen");
}
