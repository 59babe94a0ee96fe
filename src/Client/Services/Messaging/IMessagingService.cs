namespace Ridar;

/// <summary>
/// Who brings messages to players. A real one would reach their phones while nobody plays, and choose messages in the game for each of
/// them. What it has goes to the <see cref="BrazeNotificationReceiver"/>.
/// </summary>
public interface IMessagingService
{
    public enum Display { Now = 0, Later = 1, Never = 2 }

    /// <summary>What becomes of messages in the game that are due.</summary>
    Display InAppMessages { get; set; }

    /// <summary>Lets the system ask for push messages. Who has allowed them isn't asked again.</summary>
    void AskForPush(Action<bool> answered);

    /// <summary>Ends when the player has seen the next message in the game.</summary>
    Task ShowNext();
}
