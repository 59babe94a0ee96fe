/*
 * Has the lobby window made and ends at its callback.
 */
namespace Ridar;

sealed class MakeLobbyModal : LobbyStep
{
    public override string Name => "makeLobbyModal";

    public override Task Run() => Await.Callback(Lobby.makeModalLobby);
}
