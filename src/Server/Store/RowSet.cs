using System.Collections;
using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace GameServer;

/// <summary>A named set of rows of a player or a team, in the order in which they were first made.</summary>
sealed class RowSet : IEnumerable<Row>
{
    /// <summary>Of its owner: the last number that each set has given.</summary>
    const string Numbers = "numbers";

    readonly OrderedDictionary<string, Row> _rows = [];
    readonly HashSet<string> _stored = [];

    internal RowSet(GameObject owner, string name) => (Owner, Name) = (owner, name);

    internal void Load(string key, string stored)
    {
        _rows[key] = new(this, key, stored);
        _stored.Add(key);
    }

    public GameObject Owner { get; }
    public string Name { get; }
    public int Count => _rows.Count;

    /// <summary>The row with that key, made when it is missing. Without parts: the only row of a set that has no keys.</summary>
    public Row this[params ReadOnlySpan<object> key] => Find(key) ?? Make(KeyOf(key));

    public Row? Find(params ReadOnlySpan<object> key) => _rows.GetValueOrDefault(KeyOf(key));

    public bool TryFind(object key, [NotNullWhen(true)] out Row? row) => _rows.TryGetValue(Values.Text(key), out row);

    /// <summary>A new row under the next number. None is given twice, also when its row is gone: others may still know that by it.</summary>
    public Row Add()
    {
        Row given = Owner[Numbers][Name];
        long last = given.Long("last");
        foreach (string key in _rows.Keys)
            if (long.TryParse(key, CultureInfo.InvariantCulture, out long number) && number > last)
                last = number;
        given["last"] = last + 1;
        return Make(Values.Text(last + 1));
    }

    public void Delete(Row row)
    {
        NoteAll();
        _rows.Remove(row.Key);
    }

    public void Clear()
    {
        NoteAll();
        _rows.Clear();
    }

    void NoteAll()
    {
        if (!Owner.Journal.IsKept)
            return;
        List<Row> all = [.. _rows.Values];
        Owner.Journal.Note(() =>
        {
            _rows.Clear();
            foreach (Row row in all)
                _rows[row.Key] = row;
        });
    }

    Row Make(string key)
    {
        Map data = [];
        string[] columns = Owner.Keys(Name);
        string[] parts = key.Split('|');
        if (parts.Length < columns.Length)
            throw new ArgumentException($"The key '{key}' has fewer parts than '{Name}' has key columns ({string.Join(", ", columns)}).");
        for (int i = 0; i < columns.Length; i++)
            data[columns[i]] = long.TryParse(parts[i], CultureInfo.InvariantCulture, out long number) ? number : parts[i];
        if (Owner.Journal.IsKept)
            Owner.Journal.Note(() => _rows.Remove(key));
        return _rows[key] = new(this, key, data);
    }

    static string KeyOf(ReadOnlySpan<object> parts)
    {
        if (parts.Length == 1)
            return Values.Text(parts[0]);
        var key = new System.Text.StringBuilder();
        foreach (object part in parts)
            key.Append(Values.Text(part)).Append('|');
        return key.ToString().TrimEnd('|');
    }

    internal void Save(Database database, Changes changes)
    {
        foreach (string gone in _stored.Where(key => !_rows.TryGetValue(key, out Row? row) || row.IsOnlySeen).ToList()) // deleted, and perhaps looked at since
        {
            database.Run("delete from rows where object = ?1 and id = ?2 and row_set = ?3 and key = ?4", Owner.Type, Owner.Id, Name, gone);
            _stored.Remove(gone);
            changes.Deleted(this, gone);
        }
        foreach (Row row in _rows.Values)
            if (row.TakeChange() is { } data)
            {
                database.Run("""
                    insert into rows (object, id, row_set, key, data) values (?1, ?2, ?3, ?4, ?5)
                    on conflict (object, id, row_set, key) do update set data = ?5
                    """, Owner.Type, Owner.Id, Name, row.Key, data);
                _stored.Add(row.Key);
                changes.Updated(row);
            }
    }

    public IEnumerator<Row> GetEnumerator() => _rows.Values.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
