using System.Collections;

namespace Ridar;

/// <summary>
/// A named set of a player object's rows, found by the text of their key columns. Tells at once what changes, and once a
/// frame that something did.
/// </summary>
public sealed partial class VexmorRowSet : IEnumerable<VexmorRow>
{
    OrderedDictionary<string, VexmorRow> _rows;
    bool _frameAfter, _deviceAuthorityDirty;

    /// <summary>On the frame after any number of changes: what screens refresh by.</summary>
    public event Action? OnFrameAfterChange;

    /// <summary>After a row was added or its values were replaced.</summary>
    public event Action<VexmorRow>? onUpdate;

    /// <summary>Before an update; null when it will add a row.</summary>
    public event Action<VexmorRow?>? onBeforeUpdate;
    public event Action<VexmorRow>? onAdd;
    public event Action<VexmorRowSet>? onBeforeAdd;
    public event Action<VexmorRow>? onDelete;
    public event Action<VexmorRow>? onBeforeDelete;

    public VexmorRowSet(VexmorObject vexmorObject, string name, OrderedDictionary<string, VexmorRow>? rows = null)
    {
        this.vexmorObject = vexmorObject;
        this.name = name;
        _rows = rows ?? [];
        if (rows == null && OnDevice)
            deviceAuthorityRead();
    }

    public VexmorObject vexmorObject { get; }
    public string name { get; }
    public IReadOnlyDictionary<string, VexmorRow> rows => _rows;
    public int count => _rows.Count;

    internal bool OnDevice => vexmorObject.authority is VexmorAuthorityDevice;

    /// <summary>The row whose key is made of these parts.</summary>
    public VexmorRow? get(params ReadOnlySpan<object> parts) => _rows.GetValueOrDefault(Key(parts));

    public VexmorRow? this[params ReadOnlySpan<object> parts] => get(parts);

    public VexmorRow getOrCreate(params ReadOnlySpan<object> parts) => get(parts) ?? create(null, parts);

    /// <summary>Makes the row, or replaces the values of the one that has this key.</summary>
    public VexmorRow create(Map? initialData, params ReadOnlySpan<object> parts)
    {
        string key = Key(parts);
        List<string> columns = vexmorObject.authority.getKeys(vexmorObject.type, name);
        Map data = initialData ?? [];
        string[] pieces = key.Split('|');
        if (pieces.Length < columns.Count)
            throw new ArgumentException($"The key '{key}' has fewer parts than the row set '{name}' has key columns ({string.Join(", ", columns)}).");
        for (int i = 0; i < columns.Count; i++)
            data[columns[i]] = pieces[i];
        Update(key, data);
        return _rows[key];
    }

    /// <summary>One update from the server: always the row's complete values.</summary>
    public void update(Map meta, Map? data)
    {
        string key = (string)meta["key"]!;
        Update(key, data ?? []);
        _rows[key].isTold = true;
    }

    void Update(string key, Map data)
    {
        VexmorRow? row = _rows.GetValueOrDefault(key);
        Tell(onBeforeUpdate, row);
        if (row != null)
            row.receiveUpdateFromRowSet(data);
        else
        {
            Tell(onBeforeAdd, this);
            row = new(this, data);
            Store(key, row);
            Tell(onAdd, row);
        }
        Tell(onUpdate, row);
        watchers?.Invoke();
        FrameAfter();
    }

    public void delete(Map meta)
    {
        if (_rows.TryGetValue(Values.Text(meta["key"]), out VexmorRow? row))
            delete(row);
        else
            FrameAfter();
    }

    public void delete(VexmorRow row)
    {
        if (!row.isStored)
            return;
        Tell(onBeforeDelete, row);
        row.willBeDeleted();
        _rows.Remove(row.storedKey!);
        deviceAuthorityBecomeDirty();
        Tell(onDelete, row);
        watchers?.Invoke();
        FrameAfter();
    }

    public void reset()
    {
        _rows = []; // whoever walks the old rows goes on undisturbed
        deviceAuthorityBecomeDirty();
        FrameAfter();
    }

    /// <summary>Row keys to live column values. Setting it adds or replaces the named rows, without events.</summary>
    public Map nativeData
    {
        get
        {
            Map data = [];
            foreach ((string key, VexmorRow row) in _rows)
                data[key] = row.nativeData;
            return data;
        }
        set
        {
            foreach ((string key, object? values) in value)
                Store(key, new(this, values as Map));
        }
    }

    void Store(string key, VexmorRow row)
    {
        row.storedKey = key;
        _rows[key] = row;
    }

    /// <summary>One part is the key as it stands; several are joined, and empty ones at the end vanish.</summary>
    static string Key(ReadOnlySpan<object> parts)
    {
        if (parts.Length == 1)
            return Values.Text(parts[0]);
        if (parts.Length == 0)
            return "";
        var key = new System.Text.StringBuilder();
        foreach (object part in parts)
            key.Append(Values.Text(part)).Append('|');
        return key.ToString().TrimEnd('|');
    }

    static void Tell<T>(Action<T>? listeners, T what)
    {
        if (VexmorAuthority.SEND_EVENTS)
            listeners?.Invoke(what);
    }

    void FrameAfter()
    {
        if (_frameAfter || OnFrameAfterChange == null)
            return;
        _frameAfter = true;
        Game.WaitOneFrame(() =>
        {
            _frameAfter = false;
            OnFrameAfterChange?.Invoke();
        });
    }

    internal void deviceAuthorityRowWillUpdate(VexmorRow row) => Tell(onBeforeUpdate, row);

    internal void deviceAuthorityRowDidUpdate(VexmorRow row)
    {
        Tell(onUpdate, row);
        FrameAfter();
    }

    internal void deviceAuthorityBecomeDirty()
    {
        if (_deviceAuthorityDirty || !OnDevice)
            return;
        _deviceAuthorityDirty = true;
        vexmorObject.authority.write.becameDirty(this);
    }

    public IEnumerator<VexmorRow> GetEnumerator() => _rows.Values.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
