namespace GameServer;

/// <summary>The player has read the news up to those that began at that moment.</summary>
sealed class NewsSeen : Command
{
    protected override void Run() => Me.Personal["news_seen"] = Math.Max(Me.Personal.Int("news_seen"), Int("newsSeenId"));
}
