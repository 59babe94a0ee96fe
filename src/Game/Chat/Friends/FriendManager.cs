using Source = Ridar.FriendRecord.Source;

namespace Ridar;

/// <summary>
/// Whom the player knows: friends and who has asked, the members of their team, and friends of the social network who play too. The
/// server is asked after every look at the player's own rows, when it says that somebody else has changed something, and when a broken
/// connection is back.
/// </summary>
public static class FriendManager
{
    static bool _started, _wasConnected;

    static FriendManager() => Statics.OnReset(static () => _started = _wasConnected = false);

    public static void Initiailize()
    {
        if (_started || Helpers.settingInt("max_friends") <= 0)
            return;
        _started = true;
        _wasConnected = SocketManager.ConnectionState == SocketManager.ConnectionStateType.Connected;
        ServerBase.OnAfterGetMe += static () => _ = Sync();
        SocketManager.OnConnectionStateChanged += static connection =>
        {
            if (connection != SocketManager.ConnectionStateType.Connected)
                return;
            if (_wasConnected)
                _ = Sync();
            _wasConnected = true;
        };
        _ = Sync();
    }

    public static IReadOnlyDictionary<string, FriendRecord> Friends => Records(
        Rows.Where(static row => row.getString("state") is FriendRecord.Friend or FriendRecord.Pending or FriendRecord.Asked), Source.FriendList);

    public static IReadOnlyDictionary<string, FriendRecord> FacebookFriends =>
        FriendsList.Facebook.ToDictionary(static id => id, static id => new FriendRecord(id, Source.Facebook));

    public static IReadOnlyDictionary<string, FriendRecord> AllianceFriends => Records(Game.Me?.alliance?.getRowSet("members") ?? Enumerable.Empty<VexmorRow>(), Source.Alliance);

    public static IReadOnlyDictionary<string, FriendRecord> Blocked => Records(Game.Me!.getRowSet("blocked_users"), Source.FriendList);

    /// <summary>All of them, each once.</summary>
    public static List<FriendRecord> GetFriends() => [.. Friends.Values.Concat(FacebookFriends.Values).Concat(AllianceFriends.Values).DistinctBy(static friend => friend.userId)];

    public static bool CheckFriend(string userid) => Friends.ContainsKey(userid) || FriendsList.Facebook.Contains(userid);

    /// <summary>Brings the list, with everybody's profile, in one request.</summary>
    public static Task Sync() => FriendsList.UpdateCache();

    static VexmorRowSet Rows => Game.Me!.getRowSet("friends");

    static Dictionary<string, FriendRecord> Records(IEnumerable<VexmorRow> rows, Source source) =>
        rows.Select(static row => row.getString("userid")).Where(static id => id != Game.Me!.id).ToDictionary(static id => id, id => new FriendRecord(id, source));
}
