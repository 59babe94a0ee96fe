namespace Ridar;

/// <summary>
/// Owns the objects of one keeper of state, by type and id, and applies its instructions to them. Knows for every type of
/// object which row sets it has and which columns key their rows.
/// </summary>
public abstract class VexmorAuthority
{
    readonly Dictionary<string, List<string>> _defs = [];
    readonly Dictionary<string, Dictionary<string, List<string>>> _keys = [];
    readonly Dictionary<(string, string), List<string>> _localKeys = [];
    readonly Dictionary<string, Dictionary<string, VexmorObject>> _objects = [];

    static VexmorAuthority() => Statics.OnReset(() => SEND_EVENTS = true);

    protected VexmorAuthority() => write = new(this);

    /// <summary>The gate of the immediate change events of rows and row sets.</summary>
    public static bool SEND_EVENTS { get; set; } = true;

    /// <summary>The session key that every request carries.</summary>
    public string auth = "";

    public bool ready { get; protected set; }
    public VexmorWrite write { get; }
    public IReadOnlyDictionary<string, Dictionary<string, List<string>>> rowSetDefs => _keys;

    /// <summary>The signed-in player.</summary>
    public abstract User? me { get; }

    /// <summary>
    /// Signs in with the credentials that the platforms gave; the callback receives at least "userId" and "auth". Where the
    /// player is not let in, the other action is told why.
    /// </summary>
    public abstract void authenticate(Map credentials, Action<Map> callback, Reply? refused = null);

    /// <summary>Runs the platforms' sign-in and then this authority's own.</summary>
    public void authenticate(Action<PublishingSession> authDone, List<PublishingEngine.AuthenticationPlatform>? promptFor) => _ = new PublishingEngine(authDone, this, promptFor);

    public virtual void onAppPause() => write.flush();

    public virtual void onAppQuit() => write.flush();

    /// <summary>The object of that type and id, made when it is first asked for.</summary>
    public VexmorObject get(string id, string type)
    {
        if (!_objects.TryGetValue(type, out Dictionary<string, VexmorObject>? ofType))
            _objects[type] = ofType = [];
        if (!ofType.TryGetValue(id, out VexmorObject? found))
            ofType[id] = found = Config.VexmorObjectMap.TryGetValue(type, out Func<string, string, VexmorAuthority, VexmorObject>? make)
                ? make(id, type, this)
                : new VexmorObject(id, type, this);
        if (this is VexmorAuthorityDevice)
            found.create();
        return found;
    }

    public T? get<T>(string id) where T : VexmorObject =>
        typeof(T) == typeof(User) ? (T)get(id, "user") : typeof(T) == typeof(Alliance) ? (T)get(id, "alliance") : null;

    public void update(Map meta, Map? data) => Target(meta).update(meta, data);

    public void delete(Map meta) => Target(meta).delete(meta);

    VexmorObject Target(Map meta) => get(Values.Text(meta["object_id"]), (string)meta["object"]!);

    /// <summary>Defines the row sets of a type: names with their key columns.</summary>
    public virtual void addDef(string type, Map def)
    {
        Dictionary<string, List<string>> keys = [];
        foreach ((string rowSet, object? columns) in def)
            keys[rowSet] = columns is List<object?> list
                ? list.ConvertAll(Values.Text)
                : throw new FormatException($"The row set '{rowSet}' of '{type}' is defined without a list of key columns.");
        _keys[type] = keys;
        _defs[type] = [.. keys.Keys];
    }

    public List<string> getDef(string type) => _defs.TryGetValue(type, out List<string>? def)
        ? def
        : throw new KeyNotFoundException($"Objects of type '{type}' have not been defined by the server.");

    internal bool Defines(string type, string rowSet) => _keys.TryGetValue(type, out Dictionary<string, List<string>>? sets) && sets.ContainsKey(rowSet);

    public List<string> getKeys(string type, string rowSet) =>
        _keys.TryGetValue(type, out var sets) && sets.TryGetValue(rowSet, out List<string>? keys) || _localKeys.TryGetValue((type, rowSet), out keys)
        ? keys
        : throw new KeyNotFoundException($"The row set '{rowSet}' of '{type}' has not been defined.");

    /// <summary>A row set that only this client knows, whatever the server defines later.</summary>
    public void addLocalRowSet(string type, string rowSet, List<string> keys) => _localKeys[(type, rowSet)] = keys;

    public string serialize(VexmorObject o) => Json.Write(new Map { ["type"] = o.type, ["id"] = o.id, ["data"] = o.nativeData });

    public VexmorObject deserialze(string s, bool reset)
    {
        Map read = Json.ParseMap(s) ?? throw new FormatException("The text of a player object is no JSON object.");
        VexmorObject o = get(Values.Text(read.GetValueOrDefault("id")), Values.Text(read.GetValueOrDefault("type")));
        if (reset)
            o.reset();
        if (read.GetValueOrDefault("data") is Map data)
            o.nativeData = data;
        return o;
    }
}
