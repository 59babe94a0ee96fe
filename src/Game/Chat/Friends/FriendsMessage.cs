namespace Ridar;

/// <summary>Somebody has asked to be friends, has answered, or is a friend no more.</summary>
sealed class FriendsMessage : ISystemMessage
{
    readonly Sparingly _sync = new(static () => _ = FriendManager.Sync());

    public string Command => "friendsSync";

    public void Received(Map message) => _sync.Do();
}
