using Microsoft.Data.Sqlite;

namespace GameServer;

/// <summary>Tells developers what the server keeps of a player: the names of the sets, and the rows of one of them.</summary>
sealed class PlayerRowsGet : DeveloperCommand
{
    const int Most = 500;

    protected override void RunForDeveloper()
    {
        string player = Values.Text(Int("userId"));
        if (!World.Accounts.Exists(player))
            Refuse("there is no such player");
        Map sets = [];
        using (SqliteDataReader reader = World.Database.Read("select row_set, count(*) from rows where object = 'user' and id = ?1 group by row_set order by row_set", player))
            while (reader.Read())
                sets[reader.GetString(0)] = reader.GetInt64(1);
        Reply["sets"] = sets;
        Reply["rows"] = Get("user", player)[Text("rowSet")].Take(Most).Select(static row => (object?)new Map { ["key"] = row.Key, ["data"] = new Map(row.Columns) }).ToList();
    }
}
