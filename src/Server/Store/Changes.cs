namespace GameServer;

/// <summary>
/// Turns the rows that commands changed into the instructions that bring the client's copy up to date. What the player
/// may not see stays here. What several commands of a batch tell comes once, as it is in the end.
/// </summary>
sealed class Changes(World world, string player)
{
    /// <summary>
    /// By what they are about. Those about rows are JSON already: there can be thousands, and as lists and maps they would be a hundred thousand
    /// things for the garbage collector to look at.
    /// </summary>
    readonly OrderedDictionary<(string Object, string Id, string RowSet, string Key), object> _instructions = [];
    readonly HashSet<(string Object, string Id, string RowSet)> _resynced = [];

    /// <summary>How many rows were stored or deleted, seen or not.</summary>
    public int Count { get; private set; }

    public void Updated(Row row)
    {
        Count++;
        if (MaySee(row.RowSet))
            Tell(row);
        if (row.RowSet is { Name: "users", Owner.Type: "user" })
            world.Chat.Show(row);
    }

    public void Deleted(RowSet rowSet, string key)
    {
        Count++;
        if (MaySee(rowSet))
            Tell(rowSet, key, new() { ["0"] = "delete" });
    }

    /// <summary>Sends a set whole: what the client has besides is deleted there.</summary>
    public void Resync(RowSet rowSet)
    {
        if (!MaySee(rowSet))
            return;
        _resynced.Add((rowSet.Owner.Type, rowSet.Owner.Id, rowSet.Name));
        foreach (Row row in rowSet)
            Tell(row);
    }

    public void Define()
    {
        foreach (string type in (ReadOnlySpan<string>)["user", "alliance"])
            _instructions[("", type, "", "")] = new Map
            {
                ["0"] = "ObjDef", ["object"] = type,
                ["rowSets"] = world.RowSets.Of(type).ToDictionary(static name => name, name => world.RowSets.Keys(type, name)),
            };
    }

    public void Send(DesignTable table) =>
        _instructions[("", "", table.Name, "")] = new Map { ["0"] = "TypeSet", ["table"] = table.Name, ["data"] = new Json.Shared(table.Text) };

    public void WriteTo(Map reply)
    {
        if (_resynced.Count > 0)
            reply["rowSets"] = _resynced.Select(static set => (object?)new List<object?> { set.Object, set.Id, set.RowSet }).ToList();
        reply["ins"] = _instructions.Values.ToList<object?>();
        reply["order"] = world.NextReply();
    }

    /// <summary>
    /// A reply as it is stored: with the names of what it tells, and none of the values. Whoever asks again gets the present ones, and no
    /// key lies in the store.
    /// </summary>
    public Map Stored(Map reply)
    {
        List<object?> told = [.. _instructions.Values.OfType<Map>().Select(static one => new Map { ["0"] = one["0"], ["table"] = one.GetValueOrDefault("table") })];
        foreach ((string type, string id, string rowSet) in _instructions.Keys.Where(static about => about.Object.Length > 0)
                     .Select(static about => (about.Object, about.Id, about.RowSet)).Union(_resynced))
            told.Add(new Map { ["meta"] = new Map { ["object"] = type, ["object_id"] = id, ["row_set"] = rowSet } });
        Map stored = new(reply) { ["ins"] = told };
        stored.Remove("rowSets");
        return stored;
    }

    /// <summary>
    /// A stored reply with what it told as that is now, as far as the player may still see it. Where that is no longer known, it tells all
    /// that they have.
    /// </summary>
    public Map Again(Map reply, Func<string, string, GameObject> get)
    {
        if (!reply.ContainsKey("ins"))
            foreach (RowSet rowSet in get("user", player).All(world.RowSets.Of("user")))
                Resync(rowSet);
        foreach (Map told in (reply.GetValueOrDefault("ins") as List<object?> ?? []).OfType<Map>())
            if (told.GetValueOrDefault("meta") is Map meta)
                Resync(get(Values.Text(meta["object"]), Values.Text(meta["object_id"]))[Values.Text(meta["row_set"])]);
            else if (world.Design.TryGet(Values.Text(told.GetValueOrDefault("table")), out DesignTable? table))
                Send(table);
            else
                Define();
        WriteTo(reply);
        return reply;
    }

    void Tell(Row row) => Tell(row.RowSet, row.Key, new() { ["0"] = "update", ["data"] = Visible(row) });

    void Tell(RowSet rowSet, string key, Map instruction)
    {
        (string Object, string Id, string RowSet, string Key) about = (rowSet.Owner.Type, rowSet.Owner.Id, rowSet.Name, key);
        instruction["meta"] = new Map { ["object"] = about.Object, ["object_id"] = about.Id, ["row_set"] = about.RowSet, ["key"] = about.Key };
        _instructions[about] = (ReadOnlyMemory<byte>)Json.Bytes(instruction);
    }

    bool MaySee(RowSet rowSet) => world.RowSets.Keys(rowSet.Owner.Type, rowSet.Name) != null && (world.RowSets.IsOpen(rowSet.Owner.Type, rowSet.Name) ||
        rowSet.Owner.Id == (rowSet.Owner.Type == "user" ? player : new GameObject(world.Database, "user", player).Main.Text("alliance")));

    /// <summary>The row's columns. The client looks for a developer's switches in both of a player's main rows.</summary>
    Map Visible(Row row)
    {
        Map data = new(row.Columns);
        if (row.RowSet is not { Name: "personal", Owner: { Type: "user" } owner })
            return data;
        foreach ((string column, object? value) in owner.Main.Columns)
            if (Switches.IsOne(column))
                data[column] = value;
        if (row.Long("chat_key_time") is > 0 and var time && world.Accounts.Session(owner.Id) is { } session)
            data["chat_key"] = world.Keys.Chat(owner.Id, session, time);
        return data;
    }
}
