namespace GameServer;

/// <summary>Messages with something in them, which the player takes out in the inbox.</summary>
static class Gifts
{
    public const string Symbols = "teams_collection_symbols";

    const int Folder = 5, FromGame = 11, Most = 100, Month = 30 * Seconds.Day;

    /// <summary>It has come, and nobody has opened it.</summary>
    public static bool IsClosed(Row letter, int now) => letter.Int("att_opened") == 0 && letter.Int("start_time") <= now && !IsOver(letter, now);

    /// <summary>Throws away gifts that are opened, or too old to be.</summary>
    public static void Forget(GameObject box, int now)
    {
        foreach (Row letter in box["messages"].Where(letter => letter.Int("folder") is Folder or FromGame && (letter.Int("att_opened") == 1 || IsOver(letter, now))).ToList())
            box["messages"].Delete(letter);
    }

    static bool IsOver(Row letter, int now) => letter.Int("expire_time") is > 0 and var end && end <= now;

    /// <summary>There is an end to what can wait for somebody.</summary>
    public static bool HasRoom(GameObject to) => to["messages"].Count(static letter => letter.Int("folder") == Folder && letter.Int("att_opened") == 0) < Most;

    /// <summary>Sends one symbol.</summary>
    /// <param name="template">The row of "message_templates" that says so.</param>
    /// <param name="at">When it arrives.</param>
    public static Row Send(GameObject to, GameObject from, DesignRow symbol, int template, int at)
    {
        if (!HasRoom(to))
            throw new Refusal(ReplyCode.Refused, $"player {to.Id} has too many gifts to open");
        Row letter = Mailbox.Put(to, Folder, from.Id, to.Id, Values.Text(template), at);
        letter["attachment"] = Json.Write(new List<object?> { Thing(Symbols, symbol.Id, "amount", 1) });
        (letter["vars"], letter["start_time"], letter["expire_time"]) = (Json.Write(new Map { ["name"] = from.Main.Text("name") }), at, at + Month);
        return letter;
    }

    /// <summary>Sends something from the game itself.</summary>
    public static Row SendFromGame(Call call, int template, params List<object?> things)
    {
        Row letter = Mailbox.Put(call.Me, FromGame, "-1", call.Me.Id, Values.Text(template), call.World.Now);
        letter["attachment"] = Json.Write(things);
        return letter;
    }

    /// <summary>So much of something, as a token of a rule.</summary>
    public static Map Thing(string table, int id, string column, int amount) =>
        new() { ["type"] = "cell", ["rowSet"] = table, ["rowKey"] = Values.Text(id), ["column"] = column, ["operator"] = "+=", ["target"] = amount };
}
