namespace Ridar;

/// <summary>
/// Something that waits for the player each time that they come to the lobby. <see cref="LobbyMainQueue"/> has the order.
/// </summary>
public abstract class LobbyStep : Step
{
    /// <summary>
    /// Called for each step while the loading screen is still there: what a step has to ask the server for before it knows whether it
    /// shows anything, it asks for here. Once the lobby is seen, only what is shown may take time.
    /// </summary>
    public virtual void Prepare() { }

    static LobbyMainQueue Queue => Context.Get<LobbyMainQueue>()!;

    protected static LobbyState Lobby => Context.Get<LobbyState>()!;

    /// <summary>What else waits has to wait until the next visit.</summary>
    protected static void EndQueue() => Queue.clear();

    /// <summary>
    /// Leads the player to a feature that has just opened. True when there is one: nothing else of the queue comes after it. When something
    /// goes before lessons, the next choice of cards does it.
    /// </summary>
    protected static Task<bool> LeadToNewFeature()
    {
        var told = new TaskCompletionSource<bool>();
        if (Features.Of<LobbyStep>().Any(static step => step.GoesBeforeLessons && Queue.WillCome(step)) || Lobby.modal is not { iconUnlockTutorialController: var icons } lobby || !icons.checkForAvailableFeatureIconTutorial(() => told.TrySetResult(true)))
            return Task.FromResult(false);
        EndQueue();
        if (!icons.begin(lobby))
            told.TrySetResult(true);
        return told.Task;
    }

    /// <summary>Shows what a claim has paid, until the player has seen it.</summary>
    protected static Task Show(ServerRequest request, StringLocalized title) => request.wasSuccessful
        ? ModalItemsReceived.Make(Helpers.ServerRequestPayout(request), modal => modal.setTitleText(title))
        : Task.CompletedTask;
}
