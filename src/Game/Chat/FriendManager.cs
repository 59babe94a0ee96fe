namespace Ridar;

/// <summary>Keeps the friend list in step with the player's record, where friends are switched on.</summary>
public static partial class FriendManager
{
    static bool _started;

    static FriendManager() => Statics.OnReset(() => _started = false);

    public static void Initiailize()
    {
        if (_started || Helpers.settingInt("max_friends") <= 0)
            return;
        _started = true;
        ServerBase.OnAfterGetMe += static () => _ = new ServerBase.FriendsListSync();
    }
}
