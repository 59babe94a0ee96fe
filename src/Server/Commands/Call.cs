namespace GameServer;

/// <summary>One command with its form, and the rows that it reads and changes.</summary>
sealed class Call(World world, long? player, Post post, Changes changes)
{
    readonly Dictionary<(string, string), GameObject> _objects = [];

    public World World { get; } = world;
    public Post Post { get; } = post;
    public Changes Changes { get; } = changes;
    public Map Reply { get; } = [];
    public List<RowSet> Resynced { get; } = [];

    /// <summary>What is done once the rows are stored, such as saying something in a room. A command that is refused does nothing of it.</summary>
    public List<Action> Afterwards { get; } = [];

    /// <summary>What rules are evaluated in: the player's rows as they stand in this command.</summary>
    public RuleWorld Rules => field ??= new(this);

    /// <summary>Null when nobody is signed in.</summary>
    public string? Player { get; } = player is { } id ? Values.Text(id) : null;

    public GameObject Me => Get("user", Player ?? throw new Refusal(ReplyCode.NoSession, "nobody is signed in"));

    public GameObject Get(string type, string id) =>
        _objects.TryGetValue((type, id), out GameObject? known) ? known : _objects[(type, id)] = new(World.Database, type, id);

    public void Save()
    {
        // Telling a row may read others beside it.
        foreach (RowSet rowSet in _objects.Values.SelectMany(static changed => changed.Read).ToList())
            rowSet.Save(World.Database, Changes);
        foreach (RowSet rowSet in Resynced)
            Changes.Resync(rowSet);
    }
}
