/*
 * Waits for the end of the frame, then hands the node from the context's data to the pregame
 * window.
 */
namespace Ridar;

/// <summary>Opens the rooms that the player was sent here for.</summary>
sealed class PopPregame : LobbyStep
{
    public override string Name => "popPregame";
    public override bool IsDue => Node != null;

    /// <summary>
    /// Null when the context carries other data or none, which skips the step.
    /// </summary>
    static ExchangeNode? Node => (Context.Get<Context>()!.contextData as ContextLobby.LobbyContextData)?.bingoGameNode;

    public override async Task Run()
    {
        await Await.Callback(Game.WaitTillEndOfFrame);
        await ModalPregame1.Make(Node!, initialization: static _ => SharedLoadingScreenController.CloseLoadingScreen(null));
    }
}
