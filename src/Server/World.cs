namespace GameServer;

/// <summary>What all parts of a running server share.</summary>
sealed class World : IDisposable
{
    readonly HouseFile _house;
    long _replies = TimeProvider.System.GetUtcNow().ToUnixTimeMilliseconds() * 1000;

    public World(ServerOptions options)
    {
        Options = options;
        Features = new(options.Features);
        Design = new(options.DesignFolder);
        RowSets = new(Design["row_sets"]);
        foreach (DesignTable table in Design.Shared)
            RowSets.Check(table);
        Database = new(options.DataFolder, Log) { RowSets = RowSets };
        Turns = new(() => Database.Asked);
        _house = new(options.DataFolder, Log);
        Keys = new(Database);
        RunningGames = new(Design, Database);
        Accounts = new(this);
        Chat = new(this);
        Random = options.Seed is { } seed ? new(seed) : new();
    }

    public ServerOptions Options { get; }
    public Database Database { get; }
    public Features Features { get; }
    public DesignTables Design { get; }
    public RowSets RowSets { get; }
    public Keys Keys { get; }
    public RunningGames RunningGames { get; }
    public Accounts Accounts { get; }
    public ChatServer Chat { get; }

    /// <summary>As they are at this moment.</summary>
    public HouseRules House => _house.Rules;

    public bool IsDeveloper(string player) => Options.IsDeveloper(player) || House.Developers.ContainsKey(player);

    /// <summary>Decides what is left to chance.</summary>
    public Random Random { get; set; }

    /// <summary>Whatever comes in over the network takes one before it reads or writes the players' data.</summary>
    public Turns Turns { get; }

    /// <summary>What players haven't taken yet.</summary>
    public Burden Waiting { get; } = new(Bounds.AllWaiting);

    /// <summary>Held while the players' data is read or written.</summary>
    public Lock Gate { get; } = new();

    /// <summary>In seconds since 1970.</summary>
    public int Now => (int)Options.Time.GetUtcNow().ToUnixTimeSeconds();

    /// <summary>
    /// Rises from reply to reply: games take the rows of the newest, whichever arrives first. A server that starts again goes on above what the
    /// one before has told, whatever date the game has.
    /// </summary>
    public long NextReply() => Interlocked.Increment(ref _replies);

    public void Log(string line) => Options.Log(line);

    public void Dispose()
    {
        Chat.Dispose();
        lock (Gate)
            Database.Dispose();
    }
}
