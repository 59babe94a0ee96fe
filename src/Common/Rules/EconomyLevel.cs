namespace Common;

/// <summary>What things cost and pay more as the player's economy level rises.</summary>
public static class EconomyLevel
{
    /// <summary>The row of the player's level; null when there is none.</summary>
    public static IDesignRow? Of(IRuleWorld world) => world.Design("economy_scaling", Values.IntOrZero(world.Player.Row("personal", "").Value("economy_level")));

    /// <summary>The factor in a column; 1 when nothing stands there.</summary>
    public static float Factor(IRuleWorld world, string column) => Values.TryDouble(Of(world)?.Value(column), out double factor) && factor != 0 ? (float)factor : 1;
}
