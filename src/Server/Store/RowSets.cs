using System.Text;
using System.Text.RegularExpressions;

namespace GameServer;

/// <summary>
/// The row sets that players and teams have, from the table "row_sets", each with the column that keys its rows. The client is
/// told of them before anything else. One that is only the server's business needs no entry: it is stored all the same and
/// never sent.
/// </summary>
sealed partial class RowSets
{
    [GeneratedRegex("\"rowSet\":\\s*\"([^\"]+)\"")]
    private static partial Regex Named { get; }

    readonly Dictionary<(string Owner, string Name), string[]> _keys = [];
    readonly HashSet<(string Owner, string Name)> _open = [];
    readonly List<(string Name, string Column, int Seconds, string[] Along)> _ahead = [];

    public RowSets(DesignTable table)
    {
        foreach (DesignRow row in table)
        {
            (string, string) set = (row["of"] as string ?? "user", row.Text("name"));
            if (!_keys.TryAdd(set, (row["key"] as string ?? "type") is { Length: > 0 } key ? [key] : []))
                throw new DesignException("row_sets", 0, $"the set {set} is there twice");
            if (row.Int("open") == 1)
                _open.Add(set);
            Map ahead = row["ahead"] as Map ?? [];
            foreach ((string column, object? seconds) in ahead.Where(static one => one.Value is not string))
                _ahead.Add((set.Item2, column, Values.Int(seconds), [.. ahead.Where(other => other.Value is string with && with == column).Select(static other => other.Key)]));
        }
    }

    /// <summary>Refuses a table whose rules are about sets that the client doesn't have.</summary>
    public void Check(DesignTable table)
    {
        foreach (Match named in Named.Matches(Encoding.UTF8.GetString(table.Text.Span)))
            if (named.Groups[1].Value is var set && Keys("user", set) == null && Keys("alliance", set) == null)
                throw new DesignException($"{table.Name}.jsonl", 0, $"a rule is about '{set}', which the table \"row_sets\" doesn't have");
    }

    /// <summary>Columns of players with a time that something waits for, how far ahead that can be, and the columns that are as much too late as it is.</summary>
    public IReadOnlyList<(string Name, string Column, int Seconds, string[] Along)> Ahead => _ahead;

    public IEnumerable<string> Of(string owner) => _keys.Keys.Where(set => set.Owner == owner).Select(static set => set.Name);

    /// <summary>What others may see of a player or a team.</summary>
    public IEnumerable<string> OpenOf(string owner) => Of(owner).Where(name => IsOpen(owner, name));

    public bool IsOpen(string owner, string name) => _open.Contains((owner, name));

    /// <summary>The columns that key the rows; null for a set that the client doesn't know.</summary>
    public string[]? Keys(string owner, string name) => _keys.GetValueOrDefault((owner, name));
}
