namespace Ridar;

/// <summary>
/// What a screen or an item of a list is filled from: up to five layers of columns, of which the first that has a column decides.
/// On top lie values that code has set, then a map (a reply, a configuration), a row of the player, a wrapped one, and a design row.
/// </summary>
public sealed class TieInDataSource
{
    readonly VexmorRow? _row;
    readonly VexmorRowWrapper? _wrapper;
    Map? _overrides, _dictionary;
    TypeRow? _typeRow;

    public TieInDataSource() { }

    public TieInDataSource(Map? dictionary) => _dictionary = dictionary;

    public TieInDataSource(VexmorRow row) => _row = row;

    public TieInDataSource(VexmorRowWrapper wrapper) => _wrapper = wrapper;

    public TieInDataSource(TypeRow typeRow) => addTypeRow(typeRow);

    public TieInDataSource(Map? dictionary, TypeRow typeRow)
    {
        _dictionary = dictionary;
        addTypeRow(typeRow);
    }

    public Map? dictionary => _dictionary;

    public VexmorRow? vexmorRow => _row ?? _wrapper?.row;

    /// <summary>The design row behind it.</summary>
    public TypeRow? type => _row?.type ?? _wrapper?.type ?? _typeRow;

    /// <summary>How rare the thing is: "3", the least of a range "3-5", or "*" for the most common.</summary>
    public TypeRow? rarity
    {
        get
        {
            object? value = new[] { _dictionary?.GetValueOrDefault("rarity"), Cell(_typeRow), Cell(_wrapper?.type), _row?["rarity"] }.FirstOrDefault(static found => found != null);
            string text = Values.Text(value).Split('-')[0];
            return TypeSelect.Select("rarities", text == "*" ? 1 : Values.IntOrZero(text));

            static object? Cell(TypeRow? row) => row?.columns.GetValueOrDefault("rarity");
        }
    }

    /// <summary>What code has set; the other layers are read by <see cref="getObject"/>.</summary>
    public object? this[string column]
    {
        get => _overrides?.GetValueOrDefault(column);
        set => (_overrides ??= [])[column] = value;
    }

    /// <summary>Adds the row. Its "display_content", if it has such a column, is read before the row itself.</summary>
    public void addTypeRow(TypeRow typeRow)
    {
        if (typeRow.hasColumn("display_content"))
            _dictionary = typeRow.getJsonDictionary("display_content") is { } content ? new(content) : null;
        _typeRow = typeRow;
    }

    public void setTypeRow(TypeRow typeRow) => _typeRow = typeRow;

    /// <summary>Whether a layer has the column itself. What a player's row takes from its design row does not count.</summary>
    public bool hasColumn(string column) =>
        _overrides?.ContainsKey(column) == true || _row?.nativeData.ContainsKey(column) == true || _wrapper?.row.nativeData.ContainsKey(column) == true ||
        _dictionary?.ContainsKey(column) == true || _typeRow?.hasColumn(column) == true;

    /// <summary>The value, worked out where it is a computed one; an empty text where there is none.</summary>
    public object getObject(string column) => ValueLookup.Lookup(Stored(column)) ?? "";

    object? Stored(string column)
    {
        if (_overrides?.TryGetValue(column, out object? value) == true || _dictionary?.TryGetValue(column, out value) == true)
            return value;
        if (vexmorRow is { } row)
            return row[column];
        if (_typeRow == null)
            return null;
        if (_typeRow.columns.TryGetValue(column, out value))
            return value is string ? _typeRow.getString(column) : value;
        Helpers.Log($"Couldn't find {column} in data source type row");
        return null;
    }

    public string getString(string column) => Values.Text(getObject(column));

    public int getInt(string column, int defaultValue) => int.TryParse(getString(column), out int number) ? number : defaultValue;

    public float getFloat(string column, float defaultValue) =>
        getString(column) is { Length: > 0 } text && Values.TryDouble(text, out double number) ? (float)number : defaultValue;

    public bool getBool(string column) => getObject(column) switch
    {
        string text => bool.TryParse(text, out bool flag) ? flag : Values.IntOrZero(text) != 0,
        var value => Values.TryDouble(value, out double number) && number != 0,
    };

    public VexmorML? getVXM(string column) => Helpers.GetVXM(getObject(column));

    public Dictionary<TKey, TValue>? getDictionary<TKey, TValue>(string column) where TKey : notnull => getObject(column) as Dictionary<TKey, TValue>;

    public List<T>? getList<T>(string column) => getObject(column) as List<T>;

    /// <summary>Adds entries to the map. Without one the given map itself is taken, so that later changes to it count.</summary>
    public void merge(Map? data, bool overwriteExisting)
    {
        if (data == null)
            return;
        if (_dictionary == null)
        {
            _dictionary = data;
            return;
        }
        foreach ((string column, object? value) in data)
            if (overwriteExisting || !_dictionary.ContainsKey(column))
                _dictionary[column] = value;
    }
}
