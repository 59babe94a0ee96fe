namespace GameServer;

/// <summary>The columns of a player's main row by which the game shows developers more, or plays faster.</summary>
static class Switches
{
    const string Developer = "dev";

    public static bool IsOne(string column) => column is Developer or "verbose" or "sale_id_visible" || column.StartsWith("log_") || column.StartsWith("dev_");

    public static void Set(Row main, bool isDeveloper, IReadOnlyDictionary<string, int> on)
    {
        Dictionary<string, int> wanted = main.Columns.Keys.Concat(on.Keys).Where(IsOne).Distinct().ToDictionary(static column => column, on.GetValueOrDefault);
        wanted[Developer] = isDeveloper ? 1 : 0;
        foreach ((string column, int value) in wanted)
            if (main.Int(column) != value)
                main[column] = value;
    }
}
