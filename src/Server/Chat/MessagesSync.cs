namespace GameServer;

/// <summary>Sends the player's messages whole.</summary>
sealed class MessagesSync : Command
{
    protected override void Run() => Resync(Me["messages"]);
}
