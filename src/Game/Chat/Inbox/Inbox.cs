namespace Ridar;

/// <summary>The player's messages, and which of them they have not seen or opened yet.</summary>
public static class Inbox
{
    /// <summary>The folders of the tab with the gifts.</summary>
    public static List<int> GiftFolders => [.. (Helpers.settingJson("messages_available_folders") as List<object?> ?? []).Select(Values.IntOrZero)];

    public static IEnumerable<VexmorRow> Letters => Of(static folder => folder is Constants.Messages.Folders.Default or Constants.Messages.Folders.DefaultOutbox);

    public static int NewLetters => Letters.Count(IsNew);

    public static int NewGifts
    {
        get
        {
            List<int> folders = GiftFolders;
            return Of(folders.Contains).Count(IsNew);
        }
    }

    /// <summary>Who would like to be friends.</summary>
    public static int Requests => Game.Me!.getRowSet("friends").Count(static row => row.getString("state") == FriendRecord.Asked);

    /// <summary>When the next message arrives that is on its way already.</summary>
    public static int NextArrival => Game.Me!.getRowSet("messages").Select(static letter => letter.getInt("start_time"))
        .Where(static start => start > ServerTime.Now).DefaultIfEmpty(int.MaxValue).Min();

    /// <summary>Those that have arrived, but for what blocked players have sent.</summary>
    public static IEnumerable<VexmorRow> Of(Func<int, bool> folder) =>
        Game.Me!.getRowSet("messages").Where(letter =>
            folder(letter.getInt("folder")) && letter.getInt("start_time") <= ServerTime.Now && !Helpers.IsUserBlocked(letter.getString("sender")));

    static bool IsNew(VexmorRow letter) => TypeSelect.Select("message_folders", letter.getInt("folder"))?.getBool("show_notif") == true &&
        letter.getInt("send_time") < ServerTime.Now + Helpers.settingInt("message_max_age") &&
        (letter.getInt("read_time") == 0 || HasGift(letter) && letter.getInt("att_opened") == 0);

    public static bool HasGift(VexmorRow letter) => letter.getString("attachment") is not ("" or "0" or "[]");
}
