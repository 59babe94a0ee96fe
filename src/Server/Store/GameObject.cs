namespace GameServer;

/// <summary>A player or a team.</summary>
sealed class GameObject
{
    readonly Database _database;
    readonly Dictionary<string, RowSet> _rowSets = [];

    internal GameObject(Database database, string type, string id) => (_database, Type, Id) = (database, type, id);

    public string Type { get; }
    public string Id { get; }

    public RowSet this[string rowSet] => _rowSets.TryGetValue(rowSet, out RowSet? read) ? read : _rowSets[rowSet] = new(this, rowSet, _database);

    /// <summary>The columns that everybody sees.</summary>
    public Row Main => this[Type + "s"][""];

    /// <summary>The columns that only the player, or the team's members, see.</summary>
    public Row Personal => this["personal"][""];

    /// <summary>The columns that key the rows of a set.</summary>
    internal string[] Keys(string rowSet) => _database.RowSets.Keys(Type, rowSet) ?? [];

    internal IEnumerable<RowSet> Read => _rowSets.Values;
}
