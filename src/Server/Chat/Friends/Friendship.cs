namespace GameServer;

/// <summary>
/// Who is friends with whom, in the row set "friends" of both: "Friend", or "Asked" for who has been asked and "Pending" for who waits
/// for the answer. Residents keep no list: they are everybody's friends who asks.
/// </summary>
static class Friendship
{
    public const string Friend = "Friend", Asked = "Asked", Pending = "Pending";

    public static string State(GameObject player, string other) => player["friends"].Find(other)?.Text("state") ?? "";

    public static void Begin(GameObject one, GameObject other, Call call) => Set(one, Friend, other, Friend, call);

    public static void Ask(GameObject one, GameObject other, Call call) => Set(one, Pending, other, Asked, call);

    /// <summary>Also takes back what was asked, on either side.</summary>
    public static void End(GameObject one, GameObject other, Call call)
    {
        if (other["friends"].Find(one.Id) != null)
            Tell(other, call);
        foreach ((GameObject player, string id) in (ReadOnlySpan<(GameObject, string)>)[(one, other.Id), (other, one.Id)])
            if (player["friends"].Find(id) is { } row)
                player["friends"].Delete(row);
    }

    static void Set(GameObject one, string state, GameObject other, string otherState, Call call)
    {
        int most = call.Design.Setting("max_friends")?.Int("value") ?? 0;
        foreach ((GameObject player, string id, string now) in (ReadOnlySpan<(GameObject, string, string)>)[(one, other.Id, state), (other, one.Id, otherState)])
        {
            if (Residents.Find(call.Design, player.Id) != null)
                continue;
            if (player["friends"].Find(id) == null && player["friends"].Count >= most)
                throw new Refusal(ReplyCode.Refused, $"player {player.Id} has no room for more friends");
            player["friends"][id]["state"] = now;
        }
        Tell(other, call);
    }

    /// <summary>Lets the other player's game look at its list. Only the server says so: any player could keep hundreds of games busy with it.</summary>
    static void Tell(GameObject other, Call call) => call.Afterwards.Add(() => call.World.Chat.Tell(other.Id, "friendsSync"));
}
