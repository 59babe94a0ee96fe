using System.Text.RegularExpressions;
using GameServer;

namespace GameTests;

/// <summary>The game's design with tables of a test's own: <c>new Play(Design.With(("bingo_rooms", "…")))</c>.</summary>
static partial class Design
{
    static readonly string _folder = new ServerOptions { DataFolder = "" }.DesignFolder;

    /// <summary>New players may take two cards. With this they may take four.</summary>
    public static readonly (string Table, string Text) FourCards = ("bingo_card_counts", """
        {"cost_multiplier": "number", "req_ml": "rule"}
        {"id": 1, "cost_multiplier": 1, "req_ml": []}
        {"id": 2, "cost_multiplier": 2, "req_ml": []}
        {"id": 3, "cost_multiplier": 3, "req_ml": []}
        {"id": 4, "cost_multiplier": 4, "req_ml": []}
        """);

    /// <summary>A table for a game without a server, as a map of its rows.</summary>
    public static void Table(string name, string rows) => TypeSelect.Singleton.register(name, new(name, Json.ParseMap(rows), ""));

    /// <summary>The files that a table is written in, always in the same order. Each disk lists them in one of its own.</summary>
    public static string[] Files(string table = "*", string? folder = null) =>
        [.. Directory.GetFiles(folder ?? _folder, $"{table}.jsonl", SearchOption.AllDirectories).Order(StringComparer.Ordinal)];

    /// <summary>The game's rows as they are written, of one table or of all.</summary>
    public static IEnumerable<(string Table, Map Row)> Rows(string table = "*") => Files(table)
        .SelectMany(static file => Rows(File.ReadLines(file)).Select(row => (Path.GetFileNameWithoutExtension(file), row)));

    /// <summary>Without the line that names the columns.</summary>
    static IEnumerable<Map> Rows(IEnumerable<string> lines) => lines.Where(static line => line.StartsWith('{')).Select(static line => Json.ParseMap(line)!)
        .Where(static row => !row.Values.All(static cell => cell is string type && ColumnType().IsMatch(type)));

    /// <summary>Something that players have from the beginning, for "new_player".</summary>
    public static string Row(int id, string set, string key, string data) => $$"""{"id": {{id}}, "row_set": "{{set}}", "key": "{{key}}", "data": {{data}}}""";

    /// <summary>What a rule asks for or gives: <c>Cell("currencies", 27, "+=", 5)</c> are five gems.</summary>
    public static string Cell(string set, object key, string oper, object target, string column = "amount", string more = "") =>
        $$"""{"type": "cell", "rowSet": "{{set}}", "rowKey": "{{key}}", "column": "{{column}}", "operator": "{{oper}}", "target": {{target}}{{more}}}""";

    /// <summary>So many coins in a payout.</summary>
    public static string Coins(int amount) => Cell("currencies", 1, "+=", amount);

    /// <summary>
    /// A text that begins with a row of columns is the whole table. Rows alone are added to what there is; a row
    /// {"like": 1, "id": 91, …} has everything else from row 1. Each begins on a line of its own, and may go on in the next ones.
    /// </summary>
    public static Func<ServerOptions, ServerOptions> With(params (string Table, string Text)[] tables) => options =>
    {
        string folder = Path.Combine(Path.GetDirectoryName(options.DataFolder)!, "design");
        foreach (string file in Files(folder: options.DesignFolder))
        {
            string copy = Path.Combine(folder, Path.GetRelativePath(options.DesignFolder, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
        foreach ((string table, string text) in tables)
        {
            string[] parts = Files(table, folder);
            string[] lines = [.. RowStart().Split(text).Select(static row => row.Replace('\n', ' '))];
            List<Map> given = [.. lines.Select(static line => Json.ParseMap(line)!)];
            if (given[0].ContainsKey("id"))
            {
                List<Map> rows = [.. Rows(parts.SelectMany(File.ReadLines))];
                File.AppendAllLines(parts[^1], given.Select(row => Json.Write(row.Remove("like", out object? model)
                    ? Changed(rows.Single(old => Equals(old.GetValueOrDefault("id"), model)), row) : row)));
                continue;
            }
            foreach (string part in parts)
                File.Delete(part);
            File.WriteAllText(parts.FirstOrDefault() ?? Path.Combine(folder, $"{table}.jsonl"), string.Join('\n', lines));
        }
        return options with { DesignFolder = folder };
    };

    static Map Changed(Map row, Map by)
    {
        Map changed = new(row);
        foreach ((string column, object? value) in by)
            changed[column] = value;
        return changed;
    }

    [GeneratedRegex(@"^(int|number|text|key|flag|rule|list|map|any)\??$")]
    private static partial Regex ColumnType();

    [GeneratedRegex(@"\n(?=\{)")]
    private static partial Regex RowStart();
}
