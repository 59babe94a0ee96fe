namespace GameServer;

/// <summary>A player or a team.</summary>
sealed class GameObject
{
    readonly Database _database;
    readonly Dictionary<string, RowSet> _rowSets = [];

    internal GameObject(Database database, string type, string id) => (_database, Type, Id) = (database, type, id);

    public string Type { get; }

    /// <summary>That of the command for which it was read.</summary>
    internal Journal Journal { get; init; } = new();

    public string Id { get; }

    public RowSet this[string rowSet]
    {
        get
        {
            if (!_rowSets.ContainsKey(rowSet))
                Load([rowSet]);
            return _rowSets[rowSet];
        }
    }

    /// <summary>All of these at once, which is much quicker than one after another.</summary>
    public IEnumerable<RowSet> All(IEnumerable<string> rowSets)
    {
        List<string> names = [.. rowSets];
        Load(names.FindAll(name => !_rowSets.ContainsKey(name)));
        return names.Select(name => _rowSets[name]);
    }

    void Load(List<string> rowSets)
    {
        foreach (string name in rowSets)
            _rowSets[name] = new(this, name);
        foreach ((string name, string key, string data) in _database.Rows(Type, Id, rowSets))
            _rowSets[name].Load(key, data);
    }

    /// <summary>The columns that everybody sees.</summary>
    public Row Main => this[Type + "s"][""];

    /// <summary>The columns that only the player, or the team's members, see.</summary>
    public Row Personal => this["personal"][""];

    /// <summary>The columns that key the rows of a set.</summary>
    internal string[] Keys(string rowSet) => _database.RowSets.Keys(Type, rowSet) ?? [];

    internal IEnumerable<RowSet> Read => _rowSets.Values;
}
