namespace Ridar;

/// <summary>One piece of state, a player or a team, as named row sets. They are made when they are first asked for: of most others only a few are.</summary>
public partial class VexmorObject
{
    readonly Dictionary<string, VexmorRowSet> _rowSets = [];

    public VexmorObject(string id, string type, VexmorAuthority authority)
    {
        this.id = id;
        this.type = type;
        this.authority = authority;
        authority.getDef(type); // throws when there is none
    }

    public string id { get; }
    public string type { get; }
    public VexmorAuthority authority { get; }

    /// <summary>Called at every look-up through the device's authority.</summary>
    public virtual void create() { }

    public VexmorRowSet? this[string name]
    {
        get
        {
            if (Find(name) is { } rowSet)
                return rowSet;
            Log.Error($"Cannot find rowset {name}");
            return null;
        }
    }

    /// <summary>A row set that must be there.</summary>
    public VexmorRowSet getRowSet(string name) => Find(name) ?? throw new KeyNotFoundException($"Objects of type '{type}' have no row set '{name}'.");

    public bool hasRowset(string name) => _rowSets.ContainsKey(name) || authority.Defines(type, name);

    VexmorRowSet? Find(string name) => _rowSets.TryGetValue(name, out VexmorRowSet? rowSet) ? rowSet : authority.Defines(type, name) ? _rowSets[name] = new(this, name) : null;

    /// <summary>The columns that everybody sees.</summary>
    public VexmorRow defaultRow => getRowSet(DefaultName).getOrCreate();

    /// <summary>The columns that only the owner sees.</summary>
    public VexmorRow personal => getRowSet("personal").getOrCreate();

    string DefaultName => type.ToLowerInvariant() + "s";

    /// <summary>A column of the default row, or 0; never makes the row.</summary>
    public object val(string column) => this[DefaultName]?.get()?[column] ?? 0;

    public int getInt(string column) => this[DefaultName]?.get()?.getInt(column) ?? 0;

    public int valInt(string column) => getInt(column);

    public void update(Map meta, Map? data) => this[(string)meta["row_set"]!]?.update(meta, data);

    public void delete(Map meta) => this[(string)meta["row_set"]!]?.delete(meta);

    public void reset()
    {
        foreach (VexmorRowSet rowSet in _rowSets.Values)
            rowSet.reset();
    }

    public void clearAllData() => reset();

    /// <summary>Row-set names to row keys to live column values. Setting it replaces the named row sets, without events.</summary>
    public Map nativeData
    {
        get
        {
            Map data = [];
            foreach (string name in authority.getDef(type).Union([.. _rowSets.Keys]))
                data[name] = getRowSet(name).nativeData;
            return data;
        }
        set
        {
            foreach ((string name, object? rows) in value)
                _rowSets[name] = new(this, name) { nativeData = rows as Map ?? [] };
        }
    }

    /// <summary>Adds an empty row set of this client's own, keyed like another one.</summary>
    public void copyRowsetLocally(string rowSetName, string localCopyName)
    {
        List<string> keys = authority.getKeys(type, rowSetName);
        _rowSets.Add(localCopyName, new(this, localCopyName));
        authority.addLocalRowSet(type, localCopyName, keys);
    }
}
