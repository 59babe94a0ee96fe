namespace GameServer;

/// <summary>The player has been to the store to rate the game, and isn't asked again.</summary>
sealed class LogRated : Command
{
    protected override void Run() => Me.Personal["rated"] = 1;
}
