namespace Ridar;

/// <summary>An episode whose picture is complete ends, which opens the next one.</summary>
sealed class CheckEpisodeComplete : LobbyStep
{
    public override string Name => "checkEpisodeComplete";
    public override bool IsDue => Helpers.GetCurrentEpisode()?.isExchangeable() == true;

    public override Task Run() => Await.Callback(Lobby.playEpisodeCompleteAnimation);
}
