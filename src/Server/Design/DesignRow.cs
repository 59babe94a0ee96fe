namespace GameServer;

/// <summary>One row of a design table.</summary>
sealed class DesignRow(string key, Map cells)
{
    public string Key { get; } = key;
    public int Id { get; } = Values.IntOrZero(key);

    public IReadOnlyDictionary<string, object?> Columns => cells;

    /// <summary>The cell as it stands in the table; null when the row has none.</summary>
    public object? this[string column] => cells.GetValueOrDefault(column);

    /// <summary>The row with other values in some cells.</summary>
    public DesignRow With(Map changed)
    {
        Map all = new(cells);
        foreach ((string column, object? value) in changed)
            all[column] = value;
        return new(Key, all);
    }

    public int Int(string column) => Values.IntOrZero(this[column]);

    public double Number(string column) => Values.TryDouble(this[column], out double value) ? value : 0;

    public string Text(string column) => Values.Text(this[column]);
}
