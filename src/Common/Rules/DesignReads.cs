namespace Common;

/// <summary>Typed reads of design rows, for what the game and the server work out alike.</summary>
public static class DesignReads
{
    public static int Int(this IDesignRow row, string column) => Values.IntOrZero(row.Value(column));

    /// <summary>The cell as a rule; a missing one asks for nothing.</summary>
    public static VexmorMLNode Rule(this IDesignRow row, string column, IRuleWorld world, double level = 1) =>
        new(row.Value(column) ?? new List<object?>(), world, (float)level);

    /// <summary>A column that scales something by the number of cards played: {"4": 1.5}.</summary>
    public static float FactorFor(this IDesignRow row, string column, int cards) =>
        row.Value(column) is Dictionary<string, object?> factors && factors.GetValueOrDefault(Values.Text(cards)) is { } factor ? Values.Float(factor) : 1;

    /// <summary>A row that has to be there. One that a player asks for may not be: commands ask <see cref="IRuleWorld.Design"/>, and refuse.</summary>
    public static IDesignRow Row(this IRuleWorld world, string table, int id) =>
        world.Design(table, id) ?? throw new KeyNotFoundException($"'{table}' has no row {id}.");

    /// <summary>The rows of a table, in tables that say so only the active ones.</summary>
    public static IEnumerable<IDesignRow> ActiveRows(this IRuleWorld world, string table)
    {
        IEnumerable<IDesignRow> rows = world.Table(table) ?? [];
        return rows.FirstOrDefault()?.Value("active") == null ? rows : rows.Where(static row => row.Int("active") == 1);
    }
}
