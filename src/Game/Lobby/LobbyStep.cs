namespace Ridar;

/// <summary>
/// Something that waits for the player each time that they come to the lobby. <see cref="LobbyMainQueue"/> has the order.
/// </summary>
public abstract class LobbyStep : Step
{
    protected static LobbyState Lobby => Context.Get<LobbyState>()!;

    /// <summary>What else waits has to wait until the next visit.</summary>
    protected static void EndQueue() => Context.Get<LobbyMainQueue>()!.clear();

    /// <summary>Shows what a claim has paid, until the player has seen it.</summary>
    protected static Task Show(ServerRequest request, StringLocalized title) => request.wasSuccessful
        ? ModalItemsReceived.Make(Helpers.ServerRequestPayout(request), modal => modal.setTitleText(title))
        : Task.CompletedTask;
}
