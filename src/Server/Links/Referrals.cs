namespace GameServer;

/// <summary>
/// Friends whom a player's link has brought to the game. They have the player in their "referred_by"; the player has a row for each of them
/// in "referred_users", with the "rewards" that wait to be taken.
/// </summary>
static class Referrals
{
    /// <summary>Friends of one player who count.</summary>
    const int Most = 20;

    const string Brought = "referred_users", Rewards = "rewards", Link = "attribution", Gone = "gone";

    /// <summary>The player has followed a link that may name a friend by their number.</summary>
    public static void Note(GameObject me, string friend)
    {
        if (me.Personal.Int("attribution") == 0 && Number.TryRead(friend, out _))
            me[Link][""]["friend"] = friend;
    }

    /// <summary>Decides once whether somebody has brought the player, who has to be new.</summary>
    public static void Settle(Call call)
    {
        GameObject me = call.Me;
        if (me.Personal.Int("attribution") != 0)
            return;
        me.Personal["attribution"] = 1;
        Row? link = me[Link].Find("");
        string friend = link?.Text("friend") ?? "";
        link?.Remove("friend");
        if (friend == me.Id || !call.World.Accounts.Exists(friend) || me["stats"].Find("games_played")?.Int("c") > 0)
            return;
        GameObject other = call.Get("user", friend);
        if (other[Brought].Count + (other[Link].Find("")?.Int(Gone) ?? 0) >= Most)
            return;
        me.Personal["referred_by"] = int.Parse(friend);
        Set(other[Brought][me.Id], []);
    }

    /// <summary>The friend gets something for how far the player has come.</summary>
    public static void Reward(Call call, int reward)
    {
        string friend = call.Me.Personal.Text("referred_by");
        if (call.World.Accounts.Exists(friend) && call.Get("user", friend)[Brought].Find(call.Me.Id) is { } row)
            Set(row, [.. Waiting(row), reward]);
    }

    /// <summary>False when there is no such reward to take.</summary>
    public static bool Take(GameObject me, string friend, int reward)
    {
        if (me[Brought].Find(friend) is not { } row || Waiting(row) is var rewards && !rewards.Remove(reward))
            return false;
        Set(row, rewards);
        return true;
    }

    /// <summary>Those who have brought the player, and whom the player has brought, no longer know of it. It only counts: nobody makes room for another friend.</summary>
    public static void Forget(Call call)
    {
        GameObject other = call.Get("user", call.Me.Personal.Text("referred_by"));
        if (other[Brought].Find(call.Me.Id) is { } me)
        {
            other[Brought].Delete(me);
            other[Link][""].Add(Gone, 1);
        }
        foreach (Row friend in call.Me[Brought])
            call.Get("user", friend.Key).Personal["referred_by"] = 0;
    }

    static List<int> Waiting(Row row) => [.. (Json.ParseList(row.Text(Rewards)) ?? []).Select(Values.IntOrZero)];

    static void Set(Row row, List<int> rewards) => row[Rewards] = $"[{string.Join(',', rewards)}]";
}
