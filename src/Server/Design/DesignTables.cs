using System.Collections.Concurrent;
using System.Diagnostics.CodeAnalysis;
using System.Runtime.ExceptionServices;

namespace GameServer;

/// <summary>
/// All tables below a folder, by name; files of the same name are parts of one. Those in a folder "server" are the server's
/// own, such as what a new player begins with; all others go to the client.
/// </summary>
sealed class DesignTables
{
    const string Tests = "bucket_test_buckets", Overrides = "type_overrides";

    readonly Dictionary<string, DesignTable> _tables = [];
    readonly List<DesignTable> _shared = [];
    readonly ConcurrentDictionary<string, DesignTables> _inTests = [];

    public DesignTables(string folder)
    {
        if (!Directory.Exists(folder))
            throw new DirectoryNotFoundException($"The design tables should be in {folder}, which is not there.");
        IGrouping<(string Name, bool IsSecret), string>[] files =
        [
            .. Directory.EnumerateFiles(folder, "*.jsonl", SearchOption.AllDirectories).Order(StringComparer.Ordinal)
                .GroupBy(static file => (Path.GetFileNameWithoutExtension(file), Path.GetFileName(Path.GetDirectoryName(file)) == "server")),
        ];
        var read = new DesignTable[files.Length];
        try
        {
            Parallel.For(0, files.Length, i => read[i] = new(files[i].Key.Name, folder, files[i]));
        }
        catch (AggregateException errors)
        {
            ExceptionDispatchInfo.Throw(errors.InnerExceptions[0]);
        }
        foreach ((IGrouping<(string Name, bool IsSecret), string> parts, DesignTable table) in files.Zip(read))
        {
            if (!_tables.TryAdd(table.Name, table))
                throw new DesignException(Path.GetRelativePath(folder, parts.First()), 0, $"the table '{table.Name}' is there both for everybody and for the server alone");
            if (!parts.Key.IsSecret)
                _shared.Add(table);
        }
    }

    DesignTables(DesignTables original) => (_tables, _shared) = (new(original._tables), original._shared);

    /// <summary>Whether any test changes the tables.</summary>
    public bool HasTests => TryGet(Tests, out DesignTable? groups) && groups.Any(static group => group[Overrides] != null);

    /// <summary>The tables for players who are in these groups. Where two change the same cell, the later one wins.</summary>
    /// <param name="joins">Pairs of a test and the group in it, as JSON.</param>
    public DesignTables InTests(string joins) => _inTests.GetOrAdd(joins, joins =>
    {
        DesignTables changed = new(this);
        foreach (List<object?> join in (Json.ParseList(joins) ?? []).OfType<List<object?>>())
            if (join is [_, var group] && this[Tests][Values.IntOrZero(group)] is { } row)
                foreach ((string name, object? rows) in Json.ParseMap(row.Text(Overrides)) ?? [])
                    if (rows is Map cells && changed.TryGet(name, out DesignTable? table))
                        changed._tables[name] = table.With(cells);
        return changed;
    });

    /// <summary>What the client gets, which changes it by itself.</summary>
    public IReadOnlyList<DesignTable> Shared => _shared;

    public DesignTable this[string name] => _tables.TryGetValue(name, out DesignTable? table) ? table : throw new DesignException($"{name}.jsonl", 0, "there is no such table");

    /// <summary>A row of the table "settings"; null when there is none of that name.</summary>
    public DesignRow? Setting(string name) => this["settings"].FirstOrDefault(row => row.Text("name") == name);

    internal void SetSetting(string name, object value)
    {
        if (Setting(name) is { } row)
            this["settings"].Set(row, "value", value);
    }

    public bool TryGet(string name, [NotNullWhen(true)] out DesignTable? table) => _tables.TryGetValue(name, out table);
}
