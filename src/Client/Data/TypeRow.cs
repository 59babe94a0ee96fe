using System.Text.Json;

namespace Ridar;

/// <summary>
/// One row of a design table: loosely typed cells by column name, read through tolerant getters. Cells may be computed
/// (<see cref="ValueLookup"/>) and are then worked out at every read.
/// </summary>
public sealed partial class TypeRow
{
    readonly TypeTable _typeTable;
    readonly string _id;
    JsonElement _unread;
    Map? _own, _overridden;

    /// <summary>An empty row.</summary>
    public TypeRow(string id, TypeTable table) : this(id, table, []) { }

    internal TypeRow(string key, TypeTable table, Map columns)
    {
        columns.TryAdd("id", key);
        _typeTable = table;
        _id = Values.Text(columns["id"]);
        _own = columns;
    }

    /// <summary>A row whose cells are taken out of the JSON text when the first of them is asked for.</summary>
    internal TypeRow(string key, TypeTable table, JsonElement columns)
    {
        _typeTable = table;
        _id = columns.TryGetProperty("id", out JsonElement id) ? Values.Text(Json.Value(id)) : key;
        _unread = columns;
    }

    public int id => getInt("id");
    public TypeTable table => _typeTable;
    public TypeRow? next => _typeTable.next(this, "id");
    public TypeRow? prev => _typeTable.prev(this, "id");

    /// <summary>The cells as they are stored, overrides included.</summary>
    public Map columns => _overridden ?? Own;

    Map Own
    {
        get
        {
            if (_own != null)
                return _own;
            _own = Json.Map(_unread);
            _own.TryAdd("id", _id);
            _unread = default;
            return _own;
        }
    }

    public bool hasColumn(string column) => columns.ContainsKey(column);

    public object? getRaw(string column) => columns.TryGetValue(column, out object? stored) ? ValueLookup.Lookup(stored) : null;

    public int getInt(string column) => Values.IntOrZero(getRaw(column));

    public long getInt64(string column) => Values.Long(getRaw(column));

    public float getFloat(string column) => Values.Float(getRaw(column));

    public bool getBool(string column) => getInt(column) != 0;

    public string getString(string column)
    {
        if (columns.TryGetValue(column, out object? stored))
            return TextOf(stored);
        Log.Error($"Couldn't find {column} in type row ({_typeTable.name}:{id})");
        return "";
    }

    /// <summary>The text that the cell's key stands for in the player's language.</summary>
    public string getStringLocalized(string column, params object?[] parameters) => new StringLocalized(getString(column), parameters).value;

    /// <summary>What a stored cell says, in the player's language.</summary>
    internal static string TextOf(object? stored)
    {
        string text = Values.Text(ValueLookup.Lookup(stored));
        return text is ['{', .., '}'] && Localized(text) is { } localized ? localized : text;
    }

    /// <summary>Text, or any other value, as JSON; text that is none gives null.</summary>
    public object? getJson(string column)
    {
        if (!columns.TryGetValue(column, out object? stored))
        {
            Log.Error($"{column} was not found in this type table ({_typeTable.name}:{_id})");
            return null;
        }
        object? value = ValueLookup.Lookup(stored);
        return value is string text ? Json.Parse(text) : value;
    }

    public List<object?>? getJsonList(string column) => getJson(column) as List<object?>;

    public Map? getJsonDictionary(string column) => getJson(column) as Map;

    public TypeRow? getRelationalTypeRow(string column, string relationalTable) =>
        TypeSelect.Select(relationalTable, getInt(column));

    /// <summary>The picture that the cell names.</summary>
    public Picture? getSprite(string column) => Helpers.Create<Picture>(getRaw(column));

    /// <summary>The member of T that the cell names; throws when the column is missing or names none.</summary>
    public T getEnum<T>(string column) where T : struct, Enum =>
        columns.TryGetValue(column, out object? stored)
            ? Enum.Parse<T>(Values.Text(stored))
            : throw new KeyNotFoundException($"{_typeTable.name}:{_id} has no column '{column}'.");

    /// <summary>The cell as a T; without a name, the column called like T. What does not convert gives an empty T.</summary>
    public T? get<T>(string? column = null)
    {
        column ??= typeof(T).Name.ToLowerInvariant();
        if (typeof(T) == typeof(string))
            return (T)(object)getString(column);
        if (!columns.TryGetValue(column, out object? stored))
        {
            Log.Error($"{column} is not in type row! This row is ID {id}, of table {_typeTable.name}");
            return default;
        }
        try
        {
            return VexmorRow.To<T>(stored);
        }
        catch (Exception error) when (error is FormatException or InvalidCastException or OverflowException or ArgumentException)
        {
            return default;
        }
    }

    /// <summary>
    /// Writes other values over cells of the row and gives back those that were replaced. The values that the server sent
    /// are kept beside them.
    /// </summary>
    public Map setOverrides(Map dictionary)
    {
        _overridden ??= new(Own);
        Map backup = [];
        foreach ((string column, object? value) in dictionary)
        {
            if (_overridden.TryGetValue(column, out object? before))
                backup[column] = before;
            _overridden[column] = value;
        }
        return backup;
    }

    /// <summary>Back to what the server sent.</summary>
    internal void dropOverrides() => _overridden = null;

    internal void setColumn(string column, object? value)
    {
        Own[column] = value;
        if (_overridden != null)
            _overridden[column] = value;
    }

    /// <summary>The row as the server sent it.</summary>
    internal void write(Utf8JsonWriter writer)
    {
        if (_own == null && _unread.TryGetProperty("id", out _))
            _unread.WriteTo(writer);
        else
            Json.Write(writer, Own);
    }

    /// <summary>The player's language out of a cell like {"en": "Play", "m_fr": "Jouer"}, where the settings allow such cells.</summary>
    static string? Localized(string text)
    {
        if (TypeSelect.Select("settings") is not { } settings || settings.firstWith("name", "parse_type_localizations")?.getInt("value") != 1)
            return null;
        if (Json.ParseMap(text) is not { } languages)
            return null;
        if (Helpers.settingInt("localize_type_localizations", 0) == 1)
        {
            string code = Localizations2.MyLanguageCode();
            if (languages.TryGetValue(code, out object? mine) || languages.TryGetValue($"m_{code}", out mine))
                return Values.Text(mine);
        }
        return languages.TryGetValue("en", out object? english) || languages.TryGetValue("m_en", out english) ? Values.Text(english) : null;
    }
}
