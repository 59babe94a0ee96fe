/*
 * Has the lobby's host check for an episode quip, without waiting for it.
 */
namespace Ridar;

sealed class CheckEpisodeQuip : LobbyStep
{
    public override string Name => "checkEpisodeQuips";

    public override Task Run()
    {
        Lobby.modal?.Get<LobbyHost>()!.checkEpisodeQuip();
        return Task.CompletedTask;
    }
}
