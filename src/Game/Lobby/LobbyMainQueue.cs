namespace Ridar;

/// <summary>What happens each time that the player comes to the lobby, one after the other.</summary>
public sealed class LobbyMainQueue : ContextQueue
{
    protected override void addSteps()
    {
        addStep(new("makeLobbyModal", Get<LobbyState>()!.makeModalLobby));
        addStep(new("closeLoadingScreen", SharedLoadingScreenController.CloseLoadingScreen)); // LATER: then everything that is due opens
    }
}
