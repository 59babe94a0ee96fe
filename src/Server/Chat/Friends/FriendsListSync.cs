namespace GameServer;

/// <summary>All friends in one reply, with what their profiles show. Those whose accounts are gone are forgotten.</summary>
sealed class FriendsListSync : Command
{
    protected override void Run()
    {
        foreach (Row row in Me["friends"].ToList())
            if (Residents.Player(row.Key, Call) is { } friend)
                Show(friend);
            else
                Me["friends"].Delete(row);
        Resync(Me["friends"]);
        Reply["fb_friends"] = new List<object?>(); // this server knows no social network
    }
}
