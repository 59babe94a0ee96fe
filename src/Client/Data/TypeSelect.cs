namespace Ridar;

/// <summary>The registry of design tables by name.</summary>
public sealed class TypeSelect
{
    static TypeSelect? _Singleton;

    readonly OrderedDictionary<string, TypeTable> _tables = [];
    Map? _typeRestore;
    bool _loaded;

    static TypeSelect() => Statics.OnReset(() => _Singleton = null);

    public static TypeSelect Singleton => _Singleton ??= new();

    public static TypeTable? Select(string name) => Singleton.select(name);

    public static TypeRow? Select(string name, object? row) => Singleton.select(name, row);

    public static bool Exists(string name) => Singleton.exists(name);

    public static void SetOverrides(Map? dictionary) => Singleton.setOverrides(dictionary);

    public static void SetMultiOverrides(IEnumerable<Map> listOfDictionary) => Singleton.setMultipleOverrides(listOfDictionary);

    /// <summary>False until the first table arrives.</summary>
    public bool loaded => _loaded;

    public IReadOnlyDictionary<string, TypeTable> raw => _tables;
    public List<string> tableList => [.. _tables.Keys];

    public TypeTable? select(string name) => _tables.GetValueOrDefault(name);

    public TypeRow? select(string name, object? row) => select(name)?.row(Values.Int(row));

    public bool exists(string name) => _tables.ContainsKey(name);

    public void register(string name, TypeTable table)
    {
        _loaded = true;
        TypeTable.Changes++;
        _tables[name] = table;
    }

    public void append(string name, Map? data)
    {
        if (!_loaded)
            return;
        if (select(name) is { } table)
            table.append(data);
        else
            register(name, new(name, data, ""));
    }

    /// <summary>Overrides cells by table, row key and column until the next call takes them back. Null only takes back.</summary>
    public void setOverrides(Map? dictionary)
    {
        retoreOverrides();
        _typeRestore = null;
        if (dictionary == null)
            return;
        _typeRestore = [];
        foreach ((string name, object? rows) in dictionary)
            if (rows is Map map && select(name) is { } table)
                _typeRestore[name] = table.setOverrides(map);
    }

    public void retoreOverrides()
    {
        foreach ((string name, object? rows) in _typeRestore ?? [])
            select(name)?.setOverrides((Map)rows!);
    }

    /// <summary>Overrides that stay until their tables are replaced. For each table the first dictionary that names it counts, whole.</summary>
    public void setMultipleOverrides(IEnumerable<Map> listOfDictionary)
    {
        HashSet<string> done = [];
        foreach (Map dictionary in listOfDictionary)
            foreach ((string name, object? rows) in dictionary)
                if (rows is Map map && select(name) is { } table && done.Add(name))
                    table.setOverrides(map);
    }

    /// <summary>Every table as the server sent it.</summary>
    public void dropOverrides(IEnumerable<string> tables)
    {
        foreach (string name in tables)
        {
            _typeRestore?.Remove(name);
            select(name)?.dropOverrides();
        }
    }

    /// <summary>Writes translated texts into cells named "table.row.column".</summary>
    public void loadTranslations(Map group)
    {
        foreach ((string key, object? value) in group)
            if (key.Split('.') is [var name, var row, var column, ..])
                select(name)?.row(row)?.setColumn(column, value as string);
    }
}
