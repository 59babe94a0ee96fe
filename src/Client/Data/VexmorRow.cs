using System.Globalization;

namespace Ridar;

/// <summary>
/// One row of a player's state. It holds only what is the player's own: columns that it lacks are read from the design row
/// that its "type" column names, in the table called like its row set.
/// </summary>
public sealed partial class VexmorRow
{
    const int Unknown = -1;

    static readonly object _nothing = 0;

    Map _data;
    TypeRow? _design;
    int _designAsOf = Unknown;
    bool _frameAfter;
    Action? _actionFrameAfterChange;

    /// <summary>On the frame after any number of changes.</summary>
    public event Action<VexmorRow>? OnFrameAfterChange;
    public event Action<VexmorRow>? onUpdate;
    public event Action<VexmorRow>? onBeforeUpdate;
    public event Action<VexmorRow>? onBeforeDelete;

    public VexmorRow(VexmorRowSet rowSet, Map? data)
    {
        this.rowSet = rowSet;
        _data = data ?? [];
        rowSet.deviceAuthorityBecomeDirty();
    }

    public VexmorRowSet rowSet { get; }

    /// <summary>The row's own values, to be read. They change through the row.</summary>
    public Map nativeData
    {
        get => _data;
        set
        {
            _data = value;
            _designAsOf = Unknown;
        }
    }

    /// <summary>Marked for removal unless the reply under way sends the row again.</summary>
    public bool purgeTaget { get; set; }

    /// <summary>The server has told of the row; others this game has made for whoever listens to them.</summary>
    public bool isTold { get; internal set; }

    /// <summary>The key under which the row set holds the row.</summary>
    public string? storedKey { get; internal set; }

    /// <summary>Still in its row set.</summary>
    public bool isStored => storedKey != null && rowSet.rows.GetValueOrDefault(storedKey) == this;

    /// <summary>The design row behind this one.</summary>
    public TypeRow? type
    {
        get
        {
            if (_designAsOf != TypeTable.Changes)
            {
                _designAsOf = TypeTable.Changes;
                _design = _data.TryGetValue("type", out object? id) && id != null && Values.TryInt(id, out int key) ? TypeSelect.Select(rowSet.name)?.row(key) : null;
            }
            return _design;
        }
    }

    public object this[string column]
    {
        get
        {
            if (_data.TryGetValue(column, out object? own) && own != null)
                return own;
            if (type is { } row && row.columns.TryGetValue(column, out object? designed) && designed != null)
                return designed is string ? TypeRow.TextOf(designed) : designed;
            return _nothing;
        }
        set
        {
            WillChange();
            _data[column] = value;
            DidChange();
        }
    }

    public int getInt(string column) => this[column] switch
    {
        string text => Values.IntOrZero(text),
        var value => Values.Int(value),
    };

    public long getLong(string column) => this[column] switch
    {
        string text => Values.TryLong(text, out long number) ? number : 0,
        var value => Values.Long(value),
    };

    public float getFloat(string column) => (float)getDouble(column);

    public double getDouble(string column) => Values.TryDouble(this[column], out double number) ? number : 0;

    public bool getBool(string column) => getInt(column) != 0;

    public string getString(string column) => Values.Text(this[column]);

    public object getObject(string column) => this[column];

    /// <summary>The column as a T; without a name, the column called like T.</summary>
    public T? get<T>(string? column = null)
    {
        column ??= typeof(T).Name.ToLowerInvariant();
        if (_data.TryGetValue(column, out object? own))
            return To<T>(own);
        if (type is { } row && row.hasColumn(column))
            return row.get<T>(column);
        return typeof(T) == typeof(string) ? (T)(object)"" : default;
    }

    public T getEnum<T>(string column) where T : struct, Enum => Enum.Parse<T>(getString(column));

    /// <summary>Merges values into a row that this device keeps. The server's rows change only by its instructions.</summary>
    public void update(Map data)
    {
        if (!rowSet.OnDevice)
            return;
        WillChange();
        foreach ((string column, object? value) in data)
            _data[column] = value;
        DidChange();
    }

    /// <summary>The key made anew from the key columns.</summary>
    public string rowKey() => string.Join('|',
        rowSet.vexmorObject.authority.getKeys(rowSet.vexmorObject.type, rowSet.name).Select(column => Values.Text(this[column])));

    /// <summary>The next row of the set in stored order, the first after the last.</summary>
    public VexmorRow? next() => rowSet.Neighbour(this, 1);

    public VexmorRow? prev() => rowSet.Neighbour(this, -1);

    internal void receiveUpdateFromRowSet(Map data)
    {
        purgeTaget = false;
        Tell(onBeforeUpdate);
        _data = data;
        Changed();
    }

    internal void willBeDeleted() => onBeforeDelete?.Invoke(this);

    void WillChange()
    {
        if (rowSet.OnDevice)
            rowSet.deviceAuthorityRowWillUpdate(this);
        Tell(onBeforeUpdate);
    }

    void DidChange()
    {
        Changed();
        if (rowSet.OnDevice)
            rowSet.deviceAuthorityRowDidUpdate(this);
    }

    void Changed()
    {
        _designAsOf = Unknown;
        rowSet.deviceAuthorityBecomeDirty();
        Tell(onUpdate);
        watchers?.Invoke();
        FrameAfter();
    }

    void Tell(Action<VexmorRow>? listeners)
    {
        if (VexmorAuthority.SEND_EVENTS)
            listeners?.Invoke(this);
    }

    void FrameAfter()
    {
        if (_frameAfter || OnFrameAfterChange == null)
            return;
        _frameAfter = true;
        Game.WaitOneFrame(_actionFrameAfterChange ??= () =>
        {
            _frameAfter = false;
            OnFrameAfterChange?.Invoke(this);
        });
    }

    /// <summary>A loosely typed value as a T; throws when it is none.</summary>
    internal static T To<T>(object? value)
    {
        if (value is T same)
            return same;
        Type type = typeof(T);
        object? converted =
            type == typeof(string) ? Values.Text(value) :
            type == typeof(int) ? Values.Int(value) :
            type == typeof(long) ? Values.Long(value) :
            type == typeof(float) ? Values.Float(value) :
            type == typeof(double) ? Values.Double(value) :
            type == typeof(bool) ? Values.Int(value) != 0 :
            type == typeof(Color) ? Helpers.stringToColor(Values.Text(value)) :
            type == typeof(VexmorML) || type == typeof(VexmorMLNode) ? VexmorML.Make(value as List<object?> ?? (object)Values.Text(value)) :
            type == typeof(Picture) ? Helpers.Create<Picture>(value) :
            type == typeof(Template) ? Helpers.Create<Template>(value) :
            type.IsEnum ? Enum.Parse(type, Values.Text(value), ignoreCase: true) :
            Convert.ChangeType(value, type, CultureInfo.InvariantCulture);
        return (T)converted!;
    }
}
