/*
 * Decides from the player's "ad_placements" rows whether another advertisement may be watched.
 * Allow joins the checks of one placement with the limit over all of them, and both count through
 * UsedToday.
 */
namespace Common;

/// <summary>How often players may watch advertisements: at each place, and altogether.</summary>
public static class AdLimits
{
    /// <summary>
    /// A count from an earlier day is taken as 0 without changing the row: at 2.5 days, a last use
    /// before 2.0 no longer counts.
    /// </summary>
    public static int UsedToday(IRuleRow played, int now) =>
        Values.IntOrZero(played.Value("last_used")) < now - now % Seconds.Day ? 0 : Values.IntOrZero(played.Value("used_today"));

    /// <summary>When the pause after the last one is over.</summary>
    public static int PauseEnds(IDesignRow placement, IRuleRow played) =>
        placement.Int("cooldown") is > 0 and var pause ? Values.IntOrZero(played.Value("last_used")) + pause : 0;

    /// <summary>
    /// A "max_daily" of -1 means no limit, 0 allows none.
    /// </summary>
    public static bool Allow(IDesignRow placement, IRuleWorld world)
    {
        IRuleRow played = world.Player.Row("ad_placements", Values.Text(placement.Id));
        return placement.Int("active") != 0 && world.Now >= PauseEnds(placement, played) && placement.Rule("req_ml", world).canAfford() &&
            (placement.Int("max_daily") is var most && (most == -1 || UsedToday(played, world.Now) < most)) && !ReachedDailyLimit(world);
    }

    /// <summary>
    /// Without any rows the sum is null, and the comparison gives false.
    /// </summary>
    public static bool ReachedDailyLimit(IRuleWorld world) => world.Setting("ad_watch_daily_max", -1) is var most && most != -1 &&
        world.Player.Rows("ad_placements")?.All.Sum(row => UsedToday(row, world.Now)) >= most;
}
