namespace Common;

/// <summary>The piñatas of the day: one after the other, each once, until the day is over.</summary>
public static class DailyPinata
{
    public static int Today(IRuleWorld world) => Seconds.DayAt(world.Now, world.Setting("server_offset", 0));

    public static int EndOfDay(IRuleWorld world) => (world.Now / Seconds.Day + 1) * Seconds.Day;

    /// <summary>The one that can be hung up now; null when there is none.</summary>
    public static IDesignRow? Next(IRuleWorld world) => world.Setting("enable_daily_pinatas", 0) == 0 ? null : (world.Table("pinatas") ?? [])
        .Where(static row => row.Int("is_daily_pinata") == 1).OrderBy(static row => row.Id).FirstOrDefault(row => CanStart(world, row));

    public static bool CanStart(IRuleWorld world, IDesignRow pinata) => pinata.Rule("active_ml", world).canAfford() &&
        Values.IntOrZero(world.Player.Row("pinatas", Values.Text(pinata.Id)).Value("activate_day")) != Today(world);
}
