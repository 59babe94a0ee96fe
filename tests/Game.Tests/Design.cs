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

    /// <summary>By feature and file, each with its rows.</summary>
    public static IEnumerable<(string Name, IEnumerable<Map> Rows)> Tables() =>
        Files().Select(static file => (Path.ChangeExtension(Path.GetRelativePath(_folder, file), null).Replace('\\', '/'), Rows(File.ReadLines(file))));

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

    /// <summary>
    /// No two prizes or prices are alike: each says in coins and gems which row and which place there it comes from, whatever the design has there.
    /// Who mixes up neighbours shows or pays another number then, and a new balance changes none.
    /// </summary>
    public static ServerOptions Dye(ServerOptions options)
    {
        if (options.DesignFolder == _folder) // which all tests read
            options = With()(options);
        foreach (string file in Files(folder: options.DesignFolder))
        {
            string table = Path.GetFileNameWithoutExtension(file);
            string[] lines = File.ReadAllLines(file);
            int first = Array.FindIndex(lines, static line => line.StartsWith('{'));
            for (int i = 0; i < lines.Length; i++)
                if (lines[i].Contains("\"currencies\"") && Json.ParseMap(lines[i]) is { } row)
                {
                    foreach ((string column, object? cell) in row)
                        Dye(cell, $"{table}/{row.GetValueOrDefault("id") ?? i - first}/{column}", column.Contains("cost"));
                    lines[i] = Json.Write(row);
                }
            File.WriteAllLines(file, lines);
        }
        return options;
    }

    static void Dye(object? cell, string place, bool isPrice)
    {
        if (cell is List<object?> list)
            for (int i = 0; i < list.Count; i++)
                Dye(list[i], $"{place}/{i}", isPrice);
        if (cell is not Map token)
            return;
        if (token.GetValueOrDefault("rowSet") is "currencies" && token.GetValueOrDefault("rowKey") is "1" or "27" && token.GetValueOrDefault("column") is "amount" &&
            token.GetValueOrDefault("operator") is string oper && oper == (isPrice ? ">=" : "+=") && Values.IntOrZero(token["target"]) != 1)
            token["target"] = Dyed(token["target"], 101 + Mixed(place) % 899);
        else
            foreach ((string name, object? inner) in token)
                Dye(inner, $"{place}/{name}", isPrice);
    }

    /// <summary>What grows with something goes on growing with it.</summary>
    static object Dyed(object? target, uint number)
    {
        if (target is not Map rule || rule.GetValueOrDefault("func") is not string growth)
            return number;
        rule["func"] = $"{growth[..(growth.LastIndexOf('/') + 1)]}{number}";
        return rule;
    }

    /// <summary>New players have done and found some of everything, and as much of nothing as of anything else.</summary>
    public static ServerOptions Enrich(ServerOptions options)
    {
        string[] things = ["currencies", "power_ups", "seasons_collectables", "teams_collection_symbols"];
        IEnumerable<(string Set, string Key, string Column)> had =
        [
            .. things.SelectMany(table => Files(table, options.DesignFolder).SelectMany(static file => Rows(File.ReadLines(file)))
                .Where(static row => row.GetValueOrDefault("name") is not ("Daub highlighter" or "Experience")).Select(row => (table, $"{row["id"]}", "amount"))),
            .. Files(folder: options.DesignFolder).SelectMany(static file => Stat().Matches(File.ReadAllText(file)))
                .Select(static stat => ("stats", stat.Groups[1].Value, "c")).Distinct(),
        ];
        File.AppendAllLines(Files("new_player", options.DesignFolder)[^1],
        [
            .. had.Select(static one => Json.Write(new Map { ["row_set"] = one.Set, ["key"] = one.Key, ["data"] = new Map { [one.Column] = (int)(Mixed($"{one}") % 47) } })),
            """{"id": 990, "row_set": "personal", "key": "", "data": {"economy_level": 3}}""",
            """{"id": 991, "row_set": "users", "key": "", "data": {"tournament_1_league": 3}}""",
        ]);
        return options;
    }

    /// <summary>A number that is always the same for a text, and another one for others.</summary>
    public static uint Mixed(string text) => text.Aggregate(17u, static (sum, letter) => (sum ^ letter) * 16777619) / 256;

    static Map Changed(Map row, Map by)
    {
        Map changed = new(row);
        foreach ((string column, object? value) in by)
            changed[column] = value;
        return changed;
    }

    [GeneratedRegex(@"^(int|number|text|key|flag|rule|list|map|any)\??$")]
    private static partial Regex ColumnType();

    [GeneratedRegex("\"rowSet\": \"stats\", \"rowKey\": \"([a-z_0-9]+)\", \"column\": \"c\"")]
    private static partial Regex Stat();

    [GeneratedRegex(@"\n(?=\{)")]
    private static partial Regex RowStart();
}
