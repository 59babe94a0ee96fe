namespace GameServer;

/// <summary>
/// A kind of chat line that says more than its words, such as an offer. The feature that it belongs to fills in here what players' games
/// could only claim.
/// </summary>
abstract class LineOfPlayer : Work
{
    /// <summary>The row of "chat_messages".</summary>
    public abstract int Kind { get; }

    /// <summary>What goes along with the line; null where the player may say just the words now.</summary>
    /// <param name="room">The row of "chat_rooms".</param>
    public abstract Map? About(int room);
}
