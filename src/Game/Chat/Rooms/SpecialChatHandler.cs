namespace Ridar;

/// <summary>
/// What a kind of line does beside what it shows. It hears of new lines in the room that is open, and of the latest ones when a room
/// is opened, of those that say the same just once.
/// </summary>
public abstract class SpecialChatHandler
{
    /// <summary>The row of the table "chat_messages".</summary>
    public abstract int Kind { get; }

    public abstract void messageReceived(SocketManager.Quote line);
}
