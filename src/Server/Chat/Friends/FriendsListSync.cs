namespace GameServer;

/// <summary>All friends in one reply, with what their profiles show, and those of the social network who play too. Those whose accounts are gone are forgotten.</summary>
sealed class FriendsListSync : Command
{
    /// <summary>Friends of the social network in one answer.</summary>
    const int MostKnown = 100;

    protected override void Run()
    {
        foreach (Row row in Me["friends"].ToList())
            if (Residents.Player(row.Key, Call) is { } friend)
                Show(friend);
            else
                Me["friends"].Delete(row);
        Resync(Me["friends"]);
        List<object?> known = [];
        foreach ((_, string player) in World.Accounts.Linked.Friends(Me.Id, PlatformAccounts.Social, MostKnown))
        {
            GameObject friend = Get("user", player);
            if (Mailbox.IsClosed(Me, friend))
                continue;
            Show(friend);
            known.Add(player);
        }
        Reply["fb_friends"] = known;
    }
}
