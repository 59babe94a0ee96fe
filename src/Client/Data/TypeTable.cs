using System.Collections;
using System.Text.Json;

namespace Ridar;

/// <summary>One design table: rows by key, in the order in which their keys were first added.</summary>
public sealed partial class TypeTable : IEnumerable<TypeRow>
{
    /// <summary>Goes up whenever some table gets other rows, so that a row once found need not be looked up again.</summary>
    internal static int Changes;

    readonly string _name;
    readonly object? _hash;
    JsonElement _unread;
    Dictionary<string, TypeRow>? _data;
    Dictionary<string, Dictionary<string, TypeRow>>? _firsts;

    /// <summary>A table from row keys with their columns; entries that are no maps are passed over.</summary>
    public TypeTable(string name, Map? data, object? hash)
    {
        _name = name;
        _hash = hash;
        _data = new(data?.Count ?? 0);
        append(data);
    }

    /// <summary>The result of a query: shares its rows with the table that was asked.</summary>
    public TypeTable(string name, Dictionary<string, TypeRow> data)
    {
        _name = name;
        _data = data;
    }

    /// <summary>A table whose rows are taken out of the JSON text when the first of them is asked for.</summary>
    internal TypeTable(string name, JsonElement data, object? hash)
    {
        _name = name;
        _hash = hash;
        _unread = data;
    }

    public string name => _name;
    public string? hash => _hash is null ? null : Values.Text(_hash);
    public int count => data.Count;
    public List<TypeRow> rows => [.. data.Values];
    public TypeRow? first => data.Count == 0 ? null : data.Values.First();
    public TypeRow? last => data.Count == 0 ? null : data.Values.Last();

    public Dictionary<string, TypeRow> data
    {
        get
        {
            if (_data != null)
                return _data;
            _data = [];
            if (_unread.ValueKind == JsonValueKind.Object)
                foreach (JsonProperty row in _unread.EnumerateObject())
                    if (row.Value.ValueKind == JsonValueKind.Object)
                        _data[row.Name] = new(row.Name, this, row.Value);
            _unread = default;
            return _data;
        }
    }

    public TypeRow? this[int id] => row(id);
    public TypeRow? this[string key] => row(key);

    public TypeRow? row(string key) => data.GetValueOrDefault(key);

    public TypeRow? row(int id) => row(Values.Text(id));

    /// <summary>Adds rows, or replaces those with the same key in their place.</summary>
    public void append(Map? rows)
    {
        if (rows == null)
            return;
        _firsts = null;
        Changes++;
        foreach ((string key, object? columns) in rows)
            if (columns is Map map)
                data[key] = new(key, this, map);
    }

    /// <summary>Writes other values over cells, by row key and column, and gives back the replaced ones in the same form.</summary>
    public Map setOverrides(Map dictionary)
    {
        _firsts = null;
        Map backup = [];
        foreach ((string key, object? columns) in dictionary)
            if (columns is Map map && row(key) is { } row_)
                backup[key] = row_.setOverrides(map);
        return backup;
    }

    internal void dropOverrides()
    {
        _firsts = null;
        foreach (TypeRow row in data.Values)
            row.dropOverrides();
    }

    /// <summary>The first row whose stored text of the column is this one. Keeps an index, for tables that are searched all the time.</summary>
    public TypeRow? firstWith(string column, string text)
    {
        _firsts ??= [];
        if (!_firsts.TryGetValue(column, out Dictionary<string, TypeRow>? index))
        {
            _firsts[column] = index = [];
            foreach (TypeRow row in data.Values)
                if (row.columns.TryGetValue(column, out object? stored))
                    index.TryAdd(Values.Text(stored), row);
        }
        return index.GetValueOrDefault(text);
    }

    /// <summary>The rows as the server sent them.</summary>
    internal void write(Utf8JsonWriter writer)
    {
        if (_data == null && _unread.ValueKind == JsonValueKind.Object)
        {
            _unread.WriteTo(writer);
            return;
        }
        writer.WriteStartObject();
        foreach ((string key, TypeRow row) in data)
        {
            writer.WritePropertyName(key);
            row.write(writer);
        }
        writer.WriteEndObject();
    }

    public IEnumerator<TypeRow> GetEnumerator() => data.Values.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
