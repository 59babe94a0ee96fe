namespace Common;

/// <summary>VIP levels come with VIP points too, and their perks last for a while.</summary>
public static class VipLevels
{
    /// <summary>The currency that VIP points are.</summary>
    public const int Points = Currencies.VIPPoints;

    /// <summary>A perk: percent more in the gift of the month.</summary>
    public const int LargerGift = 1;

    public static int Level(IRuleWorld world) => Main(world, "vip_level");

    /// <summary>Seconds for which the perks last.</summary>
    public static int TimeLeft(IRuleWorld world) => Math.Max(0, Main(world, "vip_until") - world.Now);

    /// <summary>The highest that so many points are enough for.</summary>
    public static IDesignRow? Reached(IRuleWorld world, double points) => world.Table("vips")?.Where(level => level.Int("points") <= points).MaxBy(static level => level.Id);

    /// <summary>What a perk is worth to the player now; null when they don't have it.</summary>
    public static double? Impact(IRuleWorld world, int perk) =>
        Main(world, "vip_until") >= world.Now && Level(world) is var level && world.Design("vip_perks", perk) is { } row && level >= row.Int("min_level")
            ? Functions.run(Values.Text(row.Value("impact_func")), level, world.Random) : null;

    static int Main(IRuleWorld world, string column) => Values.IntOrZero(world.Player.Row("users", "").Value(column));
}
