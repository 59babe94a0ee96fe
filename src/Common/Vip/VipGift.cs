namespace Common;

/// <summary>What VIPs are given once in every month of the server's calendar.</summary>
public static class VipGift
{
    public const string LastMonth = "vip_last_monthly_payout_month", LastYear = "vip_last_monthly_payout_year";

    public static bool IsDue(IRuleWorld world)
    {
        IRuleRow mine = world.Player.Row("personal", "");
        DateTime today = Today(world);
        return VipTiers.Mine(world) != null && (Values.IntOrZero(mine.Value(LastMonth)), Values.IntOrZero(mine.Value(LastYear))) != (today.Month, today.Year);
    }

    public static DateTime Today(IRuleWorld world) => DateTime.UnixEpoch.AddSeconds(world.Now);
}
