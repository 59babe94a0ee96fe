namespace Ridar;

/// <summary>
/// Something that waits for the player each time that they come to the lobby. <see cref="LobbyMainQueue"/> has the order.
/// </summary>
public abstract class LobbyStep : Step
{
    static LobbyMainQueue Queue => Context.Get<LobbyMainQueue>()!;

    protected static LobbyState Lobby => Context.Get<LobbyState>()!;

    /// <summary>What else waits has to wait until the next visit.</summary>
    protected static void EndQueue() => Queue.clear();
}
