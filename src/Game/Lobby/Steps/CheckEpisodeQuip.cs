namespace Ridar;

sealed class CheckEpisodeQuip : LobbyStep
{
    public override string Name => "checkEpisodeQuips";

    public override Task Run()
    {
        Lobby.modal?.checkEpisodeQuip();
        return Task.CompletedTask;
    }
}
