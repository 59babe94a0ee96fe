namespace GameServer;

/// <summary>Messages with something in them, which the player takes out in the inbox.</summary>
static class Gifts
{
    const int Folder = 5, Most = 100, Month = 30 * 86400;

    /// <summary>It has come, and nobody has opened it.</summary>
    public static bool IsClosed(Row letter, int now) => letter.Int("att_opened") == 0 && letter.Int("start_time") <= now && !IsOver(letter, now);

    /// <summary>Throws away gifts of players that are opened, or too old to be.</summary>
    public static void Forget(GameObject box, int now)
    {
        foreach (Row letter in box["messages"].Where(letter => letter.Int("folder") == Folder && (letter.Int("att_opened") == 1 || IsOver(letter, now))).ToList())
            box["messages"].Delete(letter);
    }

    static bool IsOver(Row letter, int now) => letter.Int("expire_time") is > 0 and var end && end <= now;

    /// <summary>Sends one symbol.</summary>
    /// <param name="template">The row of "message_templates" that says so.</param>
    /// <param name="at">When it arrives.</param>
    public static void Send(GameObject to, GameObject from, DesignRow symbol, int template, int at)
    {
        if (to["messages"].Count(static letter => letter.Int("folder") == Folder && letter.Int("att_opened") == 0) >= Most)
            throw new Refusal(ReplyCode.Refused, $"player {to.Id} has too many gifts to open");
        Row letter = Mailbox.Put(to, Folder, from.Id, to.Id, Values.Text(template), at);
        letter["attachment"] = Json.Write(new List<object?>
        {
            new Map { ["type"] = "cell", ["rowSet"] = "teams_collection_symbols", ["rowKey"] = Values.Text(symbol.Id), ["column"] = "amount", ["operator"] = "+=", ["target"] = 1 },
        });
        (letter["vars"], letter["start_time"], letter["expire_time"]) = (Json.Write(new Map { ["name"] = from.Main.Text("name") }), at, at + Month);
    }
}
