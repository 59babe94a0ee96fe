namespace GameServer;

/// <summary>All messages of the player, in one reply, and on request those who wrote them.</summary>
sealed class MessagesSync : Command
{
    protected override void Run()
    {
        Gifts.Forget(Me, Now);
        Resync(Me["messages"]);
        if (!Flag("sendProfiles"))
            return;
        foreach (string id in Me["messages"].SelectMany(static row => (string[])[row.Text("sender"), row.Text("receiver")]).Distinct().ToList())
            if (Residents.Player(id, Call) is { } player)
                Show(player);
    }
}
