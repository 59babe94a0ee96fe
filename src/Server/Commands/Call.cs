using Microsoft.Data.Sqlite;

namespace GameServer;

/// <summary>One command with its form, and the rows that it reads and changes.</summary>
sealed class Call(World world, long? player, Post post, Changes changes)
{
    readonly Dictionary<(string, string), GameObject> _objects = [];
    readonly Journal _journal = new();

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

    /// <summary>As the tests that the player is in change it, which their game does, too.</summary>
    public DesignTables Design => field ??= Player != null && World.Design.HasTests ? World.Design.InTests(Me.Personal.Text(TestGroups.Joins)) : World.Design;

    public GameObject Me => Get("user", Player ?? throw new Refusal(ReplyCode.NoSession, "nobody is signed in"));

    public GameObject Get(string type, string id) =>
        _objects.TryGetValue((type, id), out GameObject? known) ? known : _objects[(type, id)] = new(World.Database, type, id) { Journal = _journal };

    /// <summary>
    /// Lets a feature do its part beside a command. One that fails changes nothing, and keeps neither the others from theirs nor the player
    /// from what the command is for.
    /// </summary>
    /// <returns>Whether it is done.</returns>
    public bool Let(Work feature, Action part)
    {
        int afterwards = Afterwards.Count, resynced = Resynced.Count;
        Map reply = new(Reply);
        try
        {
            _journal.Do(part);
            return true;
        }
        catch (Exception error) when (error is not SqliteException)
        {
            Afterwards.RemoveRange(afterwards, Afterwards.Count - afterwards);
            Resynced.RemoveRange(resynced, Resynced.Count - resynced);
            Reply.Clear();
            foreach ((string name, object? value) in reply)
                Reply[name] = value;
            World.Log($"{feature.GetType().Name} was left out for player {Player}. {nameof(Exception)}: {error}");
            return false;
        }
    }

    public void Save()
    {
        // Telling a row may read others beside it.
        foreach (RowSet rowSet in _objects.Values.SelectMany(static changed => changed.Read).ToList())
            rowSet.Save(World.Database, Changes);
        foreach (RowSet rowSet in Resynced)
            Changes.Resync(rowSet);
    }
}
