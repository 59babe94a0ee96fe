using Microsoft.Data.Sqlite;

namespace GameServer;

/// <summary>The latest that was said in each room, for who comes in later. It lies on the disk only, each line as the JSON that went out.</summary>
sealed class ChatHistory(Database database)
{
    const string Speaker = "json_extract(line, '$.user_id')";

    /// <summary>The game's own lines have words that it puts into the reader's language.</summary>
    const string OfGame = "json_type(line, '$.words') is not null";

    /// <summary>The oldest first.</summary>
    public List<string> Of(string room)
    {
        List<string> lines = [];
        int letters = 0;
        using SqliteDataReader said = database.Read("select line from chat where room = ?1 order by n desc", room);
        while (said.Read() && said.GetString(0) is var line && (letters += line.Length) < Bounds.LettersOfRoom)
            lines.Add(line);
        database.Count(letters);
        lines.Reverse();
        return lines;
    }

    /// <param name="key">What the player's game calls a line. It says one again when it doesn't know whether it has arrived.</param>
    public bool Has(string player, string key) => database.Value($"select 1 from chat where {Speaker} = ?1 and json_extract(line, '$.key') = ?2", player, key) != null;

    /// <summary>What the game itself says, such as who comes and goes, takes no more than half of the room from what players say.</summary>
    /// <param name="player">Who has said it, or of whom the game tells.</param>
    /// <param name="most">Lines that the room keeps.</param>
    public void Add(string room, string player, string line, int most)
    {
        database.Run("insert into chat (room, line) values (?1, ?2)", room, line);
        if (player.Length > 0)
            KeepLast(Bounds.MostLines, $"{Speaker} = ?1", player);
        int ofPlayers = Values.Int(database.Value($"select count(*) - (select count(*) from chat where room = ?1 and {OfGame}) from chat where room = ?1", room));
        KeepLast(Math.Max(most / 2, most - ofPlayers), $"room = ?1 and {OfGame}", room);
        KeepLast(most, "room = ?1", room);
    }

    public void Forget(string player) => database.Run($"delete from chat where {Speaker} = ?1", player);

    void KeepLast(int lines, string which, string of) =>
        database.Run($"delete from chat where n in (select n from chat where {which} order by n desc limit -1 offset ?2)", of, lines);
}
