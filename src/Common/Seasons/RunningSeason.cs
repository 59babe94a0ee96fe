namespace Common;

/// <summary>
/// The season that the player is in: one of the new kind, or else an event season. They take turns, and each kind has its own row
/// of the player and its own tables.
/// </summary>
public static class RunningSeason
{
    /// <summary>A season has that many passes, one after the other.</summary>
    public const int Passes = 3;

    public static bool IsNewStyle(IRuleWorld world) => Number(world.Player.Row("seasons", "1"), "end_time") > world.Now;

    /// <summary>The name of the player's rows of that kind, and of its design table.</summary>
    public static string Table(IRuleWorld world) => IsNewStyle(world) ? "seasons" : "event_seasons";

    public static IDesignRow? Theme(IRuleWorld world) =>
        Table(world) is var table ? world.Design($"{table}_themes", Math.Max(1, Number(world.Player.Row(table, "1"), "theme"))) : null;

    /// <summary>What one bingo brings for the season; nothing where bingos don't count for it.</summary>
    /// <param name="eventFactor">Bingos in an event count more with each of its pictures; null in other rooms.</param>
    public static VexmorMLNode? PayoutPerBingo(IRuleWorld world, double? eventFactor, int cards, int boost)
    {
        string table = Table(world);
        IRuleRow season = world.Player.Row(table, "1");
        bool counts = table == "seasons" ? Number(world.Player.Row("feature_unlocks", Values.Text(Unlocks.SeasonsPass)), "claims") > 0 : eventFactor != null;
        if (!counts || world.Now < Number(season, "start_time") || Number(season, "end_time") <= world.Now || world.Design(table, 1) is not { } rules)
            return null;
        string? pass = Number(season, "has_bundle_pass") > 0 ? "bundle_pass_point_multiplier" : Number(season, "has_pass") > 0 ? "pass_point_multiplier" : null;
        VexmorMLNode payout = rules.Rule("payout_per_bingo", world);
        payout.multiplyBy((float)((pass == null ? 1 : Values.Double(rules.Value(pass))) * (eventFactor ?? 1) * cards * boost));
        payout.setRounding(VexmorML.Rounding.Floor);
        return payout;
    }

    /// <summary>Which of its passes runs; 0 between two of them.</summary>
    public static int Pass(IRuleWorld world)
    {
        IRuleRow season = world.Player.Row(Table(world), "1");
        for (int pass = 1; pass <= Passes; pass++)
            if (Number(season, $"pass_{pass}_start_time") <= world.Now && world.Now < Number(season, $"pass_{pass}_end_time"))
                return pass;
        return 0;
    }

    /// <summary>What a milestone of the season's pass gives on top while one of its passes runs.</summary>
    public static VexmorMLNode? Bonus(IRuleWorld world, IDesignRow milestone) =>
        milestone.Value("payout_pass_1") != null && Pass(world) is > 0 and var pass ? milestone.Rule($"payout_pass_{pass}", world) : null;

    static int Number(IRuleRow row, string column) => Values.IntOrZero(row.Value(column));
}
