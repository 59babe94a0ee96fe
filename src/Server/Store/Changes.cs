namespace GameServer;

/// <summary>
/// Turns the rows that commands changed into the instructions that bring the client's copy up to date. What the player
/// may not see stays here.
/// </summary>
sealed class Changes(World world, string player)
{
    readonly List<object?> _instructions = [];
    readonly List<object?> _resynced = [];

    /// <summary>Whether a row was stored or deleted, seen or not.</summary>
    public bool Any { get; private set; }

    public void Updated(Row row)
    {
        Any = true;
        Tell(row);
        if (row.RowSet is { Name: "users", Owner.Type: "user" })
            world.Chat.Show(row);
    }

    public void Deleted(RowSet rowSet, string key)
    {
        Any = true;
        if (MaySee(rowSet))
            _instructions.Add(Delete(Meta(rowSet, key)));
    }

    /// <summary>Sends a set whole: what the client has besides is deleted there.</summary>
    public void Resync(RowSet rowSet)
    {
        if (!MaySee(rowSet))
            return;
        _resynced.Add(new List<object?> { rowSet.Owner.Type, rowSet.Owner.Id, rowSet.Name });
        foreach (Row row in rowSet)
            Tell(row);
    }

    public void Define()
    {
        foreach (string type in (ReadOnlySpan<string>)["user", "alliance"])
            _instructions.Add(new Map { ["0"] = "ObjDef", ["object"] = type, ["rowSets"] = world.RowSets.Of(type).ToDictionary(static name => name, name => world.RowSets.Keys(type, name)) });
    }

    public void Send(DesignTable table) =>
        _instructions.Add(new Map { ["0"] = "TypeSet", ["table"] = table.Name, ["data"] = table.Text });

    public void WriteTo(Map reply)
    {
        if (_resynced.Count > 0)
            reply["rowSets"] = _resynced;
        reply["ins"] = _instructions;
    }

    /// <summary>
    /// A reply as it is stored: without the rows' values. Whoever asks again gets the present ones, and no key lies in the store.
    /// </summary>
    public static string Stored(Map reply) => Json.Write(new Map(reply)
    {
        ["ins"] = ((List<object?>)reply["ins"]!).ConvertAll(static i => i is Map { } map && map.ContainsKey("meta") ? new Map { ["0"] = map["0"], ["meta"] = map["meta"] } : i),
    });

    /// <summary>Puts the present values of the rows into a stored reply.</summary>
    public Map Again(string stored, Func<string, string, GameObject> get)
    {
        Map reply = Json.ParseMap(stored)!;
        reply["ins"] = (reply["ins"] as List<object?> ?? []).ConvertAll(instruction =>
        {
            if ((instruction as Map)?.GetValueOrDefault("meta") is not Map meta)
                return instruction;
            GameObject owner = get(Values.Text(meta["object"]), Values.Text(meta["object_id"]));
            return owner[Values.Text(meta["row_set"])].TryFind(meta["key"]!, out Row? row) ? Update(meta, row) : Delete(meta);
        });
        return reply;
    }

    void Tell(Row row)
    {
        if (MaySee(row.RowSet))
            _instructions.Add(Update(Meta(row.RowSet, row.Key), row));
    }

    Map Update(Map meta, Row row) => new() { ["0"] = "update", ["meta"] = meta, ["data"] = Visible(row) };

    static Map Delete(Map meta) => new() { ["0"] = "delete", ["meta"] = meta };

    static Map Meta(RowSet rowSet, string key) =>
        new() { ["object"] = rowSet.Owner.Type, ["object_id"] = rowSet.Owner.Id, ["row_set"] = rowSet.Name, ["key"] = key };

    bool MaySee(RowSet rowSet) => world.RowSets.Keys(rowSet.Owner.Type, rowSet.Name) != null && (world.RowSets.IsOpen(rowSet.Owner.Type, rowSet.Name) ||
        rowSet.Owner.Id == (rowSet.Owner.Type == "user" ? player : new GameObject(world.Database, "user", player).Main.Text("alliance")));

    /// <summary>The row's columns. The client looks for a developer's switches in both of a player's main rows.</summary>
    Map Visible(Row row)
    {
        Map data = new(row.Columns);
        if (row.RowSet is not { Name: "personal", Owner: { Type: "user" } owner })
            return data;
        foreach ((string column, object? value) in owner.Main.Columns)
            if (column is "dev" or "verbose" || column.StartsWith("log_"))
                data[column] = value;
        if (row.Long("chat_key_time") is > 0 and var time && world.Accounts.Session(owner.Id) is { } session)
            data["chat_key"] = world.Keys.Chat(owner.Id, session, time);
        return data;
    }
}
