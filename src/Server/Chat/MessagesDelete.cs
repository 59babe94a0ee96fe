namespace GameServer;

/// <summary>Throws a message away, with whatever is still in it.</summary>
sealed class MessagesDelete : Command
{
    protected override void Run()
    {
        if (Me["messages"].Find(Int("messageId")) is { } message)
            Me["messages"].Delete(message);
    }
}
