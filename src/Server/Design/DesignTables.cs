using System.Diagnostics.CodeAnalysis;
using System.Runtime.ExceptionServices;

namespace GameServer;

/// <summary>
/// All tables below a folder, by name; files of the same name are parts of one. Those in a folder "server" are the server's
/// own, such as what a new player begins with; all others go to the client.
/// </summary>
sealed class DesignTables
{
    readonly Dictionary<string, DesignTable> _tables = [];
    readonly List<DesignTable> _shared = [];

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

    /// <summary>What the client gets.</summary>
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
