namespace Ridar;

/// <summary>
/// Whom the player knows, by an answer of the server that may be some minutes old. However many look at the same time, the server is asked
/// once.
/// </summary>
public static class FriendsList
{
    const int Lasts = 240;

    static ServerRequest? _Cache;
    static int _CacheTime;
    static Task<ServerRequest>? _asked;

    static FriendsList() => Statics.OnReset(static () => (_Cache, _CacheTime, _asked) = (null, 0, null));

    public static bool CacheValid => _Cache != null && _CacheTime > ServerTime.Now - Lasts;

    /// <summary>Friends of the social network who play too, for whom the player is signed in there.</summary>
    public static IEnumerable<string> Facebook =>
        AuthenticationFacebook.Connected ? (_Cache?.parsed?.GetValueOrDefault("fb_friends") as List<object?> ?? []).Select(Values.Text) : [];

    public static void InvalidCache() => _Cache = null;

    public static async Task<ServerRequest> GetRaw() => CacheValid ? _Cache! : await (_asked ?? UpdateCache());

    /// <summary>Asks anew, because something has changed.</summary>
    public static Task<ServerRequest> UpdateCache() => _asked = Ask();

    /// <summary>Everybody once: a friend here counts before one of the social network, and that before a member of the team.</summary>
    public static async Task<IReadOnlyDictionary<string, FriendRecord>> Get(bool includeInGame = true, bool includeAlliance = true, bool includeFacebook = true)
    {
        await GetRaw();
        IEnumerable<FriendRecord> known = includeInGame ? FriendManager.Friends.Values : [];
        if (includeFacebook)
            known = known.Concat(FriendManager.FacebookFriends.Values);
        if (includeAlliance)
            known = known.Concat(FriendManager.AllianceFriends.Values);
        return known.DistinctBy(static one => one.userId).ToDictionary(static one => one.userId);
    }

    static async Task<ServerRequest> Ask()
    {
        ServerRequest reply = await new ServerBase.FriendsListSync();
        if (reply.wasSuccessful)
            (_Cache, _CacheTime) = (reply, ServerTime.Now);
        _asked = null;
        return reply;
    }

    sealed class Cache : IPlayerCache
    {
        void IPlayerCache.Clear() => InvalidCache();
    }
}
