namespace GameServer;

/// <summary>One row of a player or a team. What is written to it is stored, and told to the client, when its command succeeds.</summary>
sealed class Row
{
    readonly Map _data;
    string? _stored;
    bool _written;

    internal Row(RowSet rowSet, string key, string stored) : this(rowSet, key, Json.ParseMap(stored) ?? []) => _stored = stored;

    internal Row(RowSet rowSet, string key, Map data) => (RowSet, Key, _data) = (rowSet, key, data);

    public RowSet RowSet { get; }
    public string Key { get; }

    /// <summary>A column's value; null when the row has none.</summary>
    public object? this[string column]
    {
        get => _data.GetValueOrDefault(column);
        set
        {
            Note();
            _data[column] = value;
            _written = true;
        }
    }

    public IReadOnlyDictionary<string, object?> Columns => _data;

    /// <summary>Somebody has looked for it, and nothing was written. It isn't stored.</summary>
    internal bool IsOnlySeen => _stored == null && !_written;

    public int Int(string column) => Values.IntOrZero(this[column]);

    public long Long(string column) => Values.TryLong(this[column], out long value) ? value : 0;

    public string Text(string column) => Values.Text(this[column]);

    /// <summary>Adds to a number and gives the new one.</summary>
    public long Add(string column, long amount)
    {
        long sum = checked(Long(column) + amount);
        this[column] = sum;
        return sum;
    }

    public void Remove(string column)
    {
        Note();
        _written |= _data.Remove(column);
    }

    void Note()
    {
        if (!RowSet.Owner.Journal.IsKept)
            return;
        (Map data, bool written) = (new(_data), _written);
        RowSet.Owner.Journal.Note(() =>
        {
            _data.Clear();
            foreach ((string column, object? value) in data)
                _data[column] = value;
            _written = written;
        });
    }

    /// <summary>The text to store, when it is another than what is stored. A row that was only looked at stays unstored.</summary>
    internal string? TakeChange()
    {
        if (!_written)
            return null;
        string text = Json.Write(_data);
        if (text == _stored)
            return null;
        _stored = text;
        return text;
    }
}
