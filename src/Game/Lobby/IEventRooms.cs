namespace Ridar;

/// <summary>
/// The rooms of events, to which the lobby's view turns. They stand in the template that the table "prefabs" has under the key
/// "lobby_event_rooms".
/// </summary>
public interface IEventRooms
{
    /// <summary>Whether players can go there now.</summary>
    bool isOpen { get; }

    /// <summary>They have opened, and the player hasn't seen it.</summary>
    bool isNew { get; }

    void initialize();

    /// <summary>Brings or takes away what is seen of them only from near.</summary>
    void toggleHelpers(bool show, float duration);

    /// <summary>Opens them before the player's eyes.</summary>
    void unlockEvents(Action? complete);
}
