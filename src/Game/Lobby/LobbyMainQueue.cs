namespace Ridar;

/// <summary>What happens each time that the player comes to the lobby, one after the other.</summary>
public sealed class LobbyMainQueue : ContextQueue
{
    // LATER: the loading screen closes, and everything that is due opens
    protected override void addSteps() => addStep(new("makeLobbyModal", Get<LobbyState>()!.makeModalLobby));
}
