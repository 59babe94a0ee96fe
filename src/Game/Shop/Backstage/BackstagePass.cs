namespace Ridar;

/// <summary>A pass for so many days: it pays at once, and then once a day.</summary>
public static class BackstagePass
{
    public static ExchangeNode Node(int id) => Exchanges.Get(Constants.ExchangeIds.BackStagePasses).getNode(id)
        ?? throw new KeyNotFoundException($"There is no backstage pass {id}.");

    /// <summary>What the player can claim each day.</summary>
    public static ExchangeNode Daily => Node(Constants.ExchangeNodeIds.BackstagePasses.DailyPass);

    /// <summary>Today included.</summary>
    public static int DaysLeft(ExchangeNode daily) => daily.vexmorRow.getInt("expire_day") - Today;

    /// <summary>Of the best pass that the player has; 0 without one.</summary>
    public static int Tier => Game.Me!.getRowSet("backstage_passes").Where(static pass => pass.getInt("expire_day") > Today)
        .Select(static pass => pass.getInt("tier")).DefaultIfEmpty().Max();

    static int Today => ServerTime.Now / Seconds.Day;
}
