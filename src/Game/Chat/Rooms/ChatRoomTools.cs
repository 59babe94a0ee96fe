namespace Ridar;

/// <summary>
/// What a feature puts above the place where players write, such as a switch: on the root of the template that the room's row of
/// "chat_rooms" names as its "tools". It is there while the room is open.
/// </summary>
public abstract class ChatRoomTools : Component
{
    /// <summary>Adds what it has to say to a line that the player sends: another kind as "message_id", and "meta_data" for it.</summary>
    public virtual void Sending(Map line) { }
}
