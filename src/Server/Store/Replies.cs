using Microsoft.Data.Sqlite;

namespace GameServer;

/// <summary>
/// Each player's last commands that changed something, for games that never heard the reply and ask again. That they were done stays known for
/// good, with their codes; what else was answered goes when it takes too much room.
/// </summary>
sealed class Replies(Database database)
{
    /// <summary>Lets go of what doesn't fit into so many bytes (?2) of a player (?1), the oldest first.</summary>
    const string Shorten = """
        update done set reply = null where n in
            (select n from (select n, sum(octet_length(reply)) over (order by n desc) as bytes from done where player = ?1 and reply is not null) where bytes > ?2)
        """;

    /// <summary>Players with more bytes than ?3 who have been away since ?1, or for whom there is no room in ?2 beside those who came later.</summary>
    const string Away = """
        select player from
        (
            select player, at, sum(bytes) over (order by at desc, player) as together from
                (select player, max(at) as at, sum(octet_length(reply)) as bytes from done group by player) where bytes > ?3
        )
        where at < ?1 or together > ?2
        """;

    /// <summary>Null for a command that wasn't done. Where only the codes are left, it has no "ins".</summary>
    public Map? Find(long player, string command)
    {
        using SqliteDataReader done = database.Read("select reply, codes from done where player = ?1 and command = ?2", player, command);
        if (!done.Read())
            return null;
        if (!done.IsDBNull(0))
            return Json.ParseMap(done.GetString(0));
        List<object?> codes = Json.ParseList(done.GetString(1))!;
        Map reply = new() { ["code"] = codes[0] };
        if (codes.Count > 1)
            reply[Envelope.Batches] = codes[1..].ConvertAll<object?>(static code => new Map { ["code"] = code });
        return reply;
    }

    public void Keep(long player, string command, Map reply, int now)
    {
        List<Map> results = [reply, .. (reply.GetValueOrDefault(Envelope.Batches) as List<object?> ?? []).Cast<Map>()];
        string text = Json.Write(reply);
        database.Run("insert or replace into done (player, command, at, codes, reply) values (?1, ?2, ?3, ?4, ?5)",
            player, command, now, Json.Write(results.Select(static result => result["code"])), text);
        database.Run("delete from done where n in (select n from done where player = ?1 order by n desc limit -1 offset ?2)", player, Bounds.MostReplies);
        if (text.Length > Bounds.LettersOfReplies / Bounds.MostReplies)
            database.Run(Shorten, player, Bounds.LettersOfReplies);
    }

    /// <summary>Only the last replies stay whole of players who have gone. It is done beside the commands.</summary>
    public static void Sweep(SqliteConnection file, int now)
    {
        foreach (object? player in file.Column(Away, now - Seconds.Hour, Bounds.AllReplies, Bounds.LettersOfLastReplies))
        {
            file.Ask(Shorten, player, Bounds.LettersOfLastReplies);
            Thread.Sleep(10); // commands want to write, too
        }
    }
}
