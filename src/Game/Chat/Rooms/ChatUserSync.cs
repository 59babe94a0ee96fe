namespace Ridar;

/// <summary>
/// Asks the server for those who speak in the player's rooms and whom the game doesn't know yet: several at once, and not more often
/// than the settings allow. What shows them follows their data.
/// </summary>
public sealed class ChatUserSync : Component
{
    readonly List<SocketManager.ChatRoom> _rooms = [];

    /// <summary>In the order in which they spoke.</summary>
    readonly OrderedDictionary<string, bool> _pendingUserIds = [];
    TickingTimer? _syncTimer;
    bool _isLoading;

    protected override void OnCreate()
    {
        if (Helpers.settingInt("chat_user_sync", 1) == 0)
            return;
        _syncTimer = new(Helpers.settingFloat("chat_user_sync_cooldown", 1), Sync);
        foreach (SocketManager.ChatRoom room in SocketManager.ChatRooms.Values)
            Add(room);
        SocketManager.OnChatRoomJoined += Add;
    }

    protected override void OnDestroy()
    {
        _syncTimer?.dispose();
        SocketManager.OnChatRoomJoined -= Add;
        foreach (SocketManager.ChatRoom room in _rooms)
            room.onQuote -= Collect;
    }

    /// <summary>The latest come first: they are in sight.</summary>
    void Add(SocketManager.ChatRoom room)
    {
        _rooms.RemoveAll(static old => !SocketManager.ChatRooms.Values.Contains(old)); // of a connection that has ended
        _rooms.Add(room);
        room.onQuote += Collect;
        foreach (SocketManager.Quote line in room.buffer.Reverse())
            Collect(line);
        Sync();
    }

    void Collect(SocketManager.Quote line)
    {
        if (line.userId.Length > 0 && VexmorAuthorityServer.Singleton.get<User>(line.userId)!.name == "0")
            _pendingUserIds.TryAdd(line.userId, true);
    }

    void Sync()
    {
        if (_isLoading || _pendingUserIds.Count == 0)
            return;
        _isLoading = true;
        List<string> ids = [.. _pendingUserIds.Keys.Take(Math.Max(1, Helpers.settingInt("chat_user_sync_max_users", 10)))];
        foreach (string id in ids)
            _pendingUserIds.Remove(id);
        _ = new Server.UserDataSync(ids, after: _ => _isLoading = false);
    }
}
