namespace Ridar;

/// <summary>
/// Something that waits for the player each time that they come to the lobby. <see cref="LobbyMainQueue"/> has the order.
/// </summary>
public abstract class LobbyStep : Step
{
    /// <summary>How many windows it opens at most.</summary>
    public virtual int Windows => 1;

    /// <summary>Windows that it opens on this visit, whatever else there is: others leave room for them.</summary>
    public virtual int Reserved => 0;

    /// <summary>
    /// Called for each step while the loading screen is still there: what a step has to ask the server for before it knows whether it
    /// shows anything, it asks for here. Once the lobby is seen, only what is shown may take time.
    /// </summary>
    public virtual void Prepare() { }

    static LobbyMainQueue Queue => Context.Get<LobbyMainQueue>()!;

    protected static LobbyState Lobby => Context.Get<LobbyState>()!;

    /// <summary>What else waits has to wait until the next visit.</summary>
    protected static void EndQueue() => Queue.clear();

    /// <summary>Shows what a claim has paid, until the player has seen it.</summary>
    protected static Task Show(ServerRequest request, StringLocalized title) => request.wasSuccessful
        ? ModalItemsReceived.Make(Helpers.ServerRequestPayout(request), modal => modal.setTitleText(title))
        : Task.CompletedTask;
}
