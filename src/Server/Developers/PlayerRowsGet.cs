using Microsoft.Data.Sqlite;

namespace GameServer;

/// <summary>Tells developers what the server keeps of a player: the names of the sets, and the rows of one of them.</summary>
sealed class PlayerRowsGet : DeveloperCommand
{
    const int Most = 500;

    protected override void RunForDeveloper()
    {
        GameObject player = Residents.Player(Text("userId"), Call) ?? throw new Refusal(ReplyCode.Refused, "there is no such player");
        RowSet asked = player[Text("rowSet")];
        SortedDictionary<string, long> sets = new(StringComparer.Ordinal);
        using (SqliteDataReader reader = World.Database.Read("select row_set, count(*) from rows where object = 'user' and id = ?1 group by row_set", player.Id))
            while (reader.Read())
                sets[reader.GetString(0)] = reader.GetInt64(1);
        foreach (RowSet changed in player.Read.Where(static set => set.Count > 0))
            sets[changed.Name] = changed.Count; // somebody of the server's own may only have come up now
        Reply["sets"] = new Map(sets.Select(static set => KeyValuePair.Create(set.Key, (object?)set.Value)));
        Reply["rows"] = asked.Take(Most).Select(static row => (object?)new Map { ["key"] = row.Key, ["data"] = new Map(row.Columns) }).ToList();
    }
}
