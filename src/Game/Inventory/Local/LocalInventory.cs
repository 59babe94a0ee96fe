namespace Ridar;

/// <summary>
/// The game's own copy of a set of amounts. It can run ahead of the server, and knows by how much; only a reset brings it back to
/// what the server says.
/// </summary>
public sealed class LocalInventory
{
    public const string LocalRowsetPrepend = "local_";
    const string Amount = "amount";

    readonly User _owner;
    readonly Dictionary<string, int> _serverCounts = [], _beforeServerValues = [];

    /// <summary>A row that isn't watched any more stays here, empty, and is not watched again.</summary>
    readonly Dictionary<string, VexmorRow?> _serverRow = [];

    public LocalInventory(User owner, string rowsetKey)
    {
        (_owner, this.rowsetKey) = (owner, rowsetKey);
        if (!owner.hasRowset(LocalName(rowsetKey)))
            owner.copyRowsetLocally(rowsetKey, LocalName(rowsetKey));
    }

    public string rowsetKey { get; }

    /// <summary>By row: the last amount heard of the server, the one before, and the row itself.</summary>
    public IReadOnlyDictionary<string, int> serverCounts => _serverCounts;
    public IReadOnlyDictionary<string, int> beforeServerValues => _beforeServerValues;
    public IReadOnlyDictionary<string, VexmorRow?> serverRow => _serverRow;

    public static string LocalName(string rowsetName) => LocalRowsetPrepend + rowsetName;

    public bool IsOf(User? player) => _owner == player;

    /// <summary>Watches a row from now on.</summary>
    public void Make(params ReadOnlySpan<object> keys)
    {
        VexmorRow row = Server(keys);
        if (_serverRow.ContainsKey(row.rowKey()))
            return;
        Reset(keys);
        Follow(row);
    }

    public void Reset(params ReadOnlySpan<object> keys)
    {
        VexmorRow row = Server(keys);
        string key = row.rowKey();
        _serverRow[key] = row;
        _serverCounts[key] = _beforeServerValues[key] = row.getInt(Amount);
        Local(keys)[Amount] = _serverCounts[key];
    }

    public void ResetAll()
    {
        foreach ((string key, VexmorRow? row) in _serverRow.ToArray())
            if (row != null)
                Reset(key);
    }

    public void Add(int amount, params ReadOnlySpan<object> keys)
    {
        VexmorRow row = Local(keys);
        row[Amount] = row.getInt(Amount) + amount;
    }

    /// <param name="useLastLocalValue">Tells what the server's last word has changed, and not how far the copy is from it.</param>
    public int Delta(bool useLastLocalValue, params ReadOnlySpan<object> keys)
    {
        VexmorRow row = Server(keys);
        int now = row.getInt(Amount);
        return useLastLocalValue ? now - _beforeServerValues.GetValueOrDefault(row.rowKey(), now) : Local(keys).getInt(Amount) - now;
    }

    public void Forget(params ReadOnlySpan<object> keys)
    {
        string key = Server(keys).rowKey();
        if (_serverRow.GetValueOrDefault(key) is not { } row)
            return;
        Reset(keys);
        Leave(row);
        _serverRow[key] = null;
    }

    /// <summary>Hears of the server again, beginning with what it says now.</summary>
    public void Return()
    {
        ResetAll();
        foreach (VexmorRow? row in _serverRow.Values)
            if (row != null)
                Follow(row);
    }

    /// <summary>Hears nothing more of the server.</summary>
    public void Leave()
    {
        foreach (VexmorRow? row in _serverRow.Values)
            if (row != null)
                Leave(row);
    }

    void Follow(VexmorRow row)
    {
        row.onBeforeUpdate += handleBeforeServerUpdate;
        row.onUpdate += handleServerUpdated;
    }

    void Leave(VexmorRow row)
    {
        row.onBeforeUpdate -= handleBeforeServerUpdate;
        row.onUpdate -= handleServerUpdated;
    }

    void handleBeforeServerUpdate(VexmorRow row) => _beforeServerValues[row.rowKey()] = _serverCounts[row.rowKey()];

    void handleServerUpdated(VexmorRow row) => _serverCounts[row.rowKey()] = row.getInt(Amount);

    VexmorRow Server(ReadOnlySpan<object> keys) => _owner.getRowSet(rowsetKey).getOrCreate(keys);

    VexmorRow Local(ReadOnlySpan<object> keys) => _owner.getRowSet(LocalName(rowsetKey)).getOrCreate(keys);
}
