namespace GameServer;

/// <summary>Messages that the game itself leaves for a player, such as what they have won meanwhile.</summary>
static class Inbox
{
    /// <param name="folder">Tells the game what it is about.</param>
    /// <param name="attachment">What is given to who opens it, once.</param>
    public static void Leave(Call call, int folder, Map metadata, List<object?> attachment)
    {
        Row message = call.Me["messages"].Add();
        (message["folder"], message["sender"], message["receiver"], message["send_time"], message["read_time"]) = (folder, "-1", call.Me.Id, call.World.Now, 0);
        (message["metadata"], message["attachment"], message["att_opened"]) = (Json.Write(metadata), attachment, 0);
    }
}
