namespace Common;

/// <summary>What things cost and pay more as the player's economy level rises.</summary>
public static class EconomyLevel
{
    /// <summary>The row of the player's level; null when there is none.</summary>
    public static IDesignRow? Of(IRuleWorld world) => world.Design("economy_scaling", Values.IntOrZero(world.Player.Row("personal", "").Value("economy_level")));

    /// <summary>What the player's level adds to the prizes of a set of things to claim; null when it adds nothing.</summary>
    public static VexmorMLNode? Additive(IRuleWorld world, IDesignRow set) =>
        set.Value("economy_scaling_payout_column") is string { Length: > 0 } column && Of(world) is { } level && level.Value(column) != null ? level.Rule(column, world) : null;

    /// <summary>The factor in a column; 1 when nothing stands there.</summary>
    public static float Factor(IRuleWorld world, string column) => Factor(Of(world), column);

    /// <summary>The same for a boost, which has the row of its level.</summary>
    public static float Factor(IRuleWorld world, string column, double boost) => Factor(world.Design("economy_scaling", (int)Math.Round(boost)), column);

    static float Factor(IDesignRow? level, string column) => Values.TryDouble(level?.Value(column), out double factor) && factor != 0 ? (float)factor : 1;
}
