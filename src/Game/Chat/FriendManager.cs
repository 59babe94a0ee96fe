namespace Ridar;

/// <summary>Keeps the friend list in step with the player's record, where friends are switched on.</summary>
public static partial class FriendManager
{
    static bool started;

    static FriendManager() => Statics.OnReset(() => started = false);

    public static void Initiailize()
    {
        if (started || Helpers.settingInt("max_friends") <= 0)
            return;
        started = true;
        ServerBase.OnAfterGetMe += static () => _ = new ServerBase.FriendsListSync();
    }
}
