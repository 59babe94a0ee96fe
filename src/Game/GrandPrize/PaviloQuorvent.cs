namespace Ridar;

/// <summary>The event of the grand prize: doors with rooms behind them, and in those the prizes.</summary>
public static class PaviloQuorvent
{
    /// <summary>Its nodes hang below each other: doors, rooms, prizes.</summary>
    public static ExchangeNode Event => Exchanges.GetRootNodes(Constants.ExchangeIds.PaviloQuorvent)[0];

    public static int EndTime => Event.vexmorRow.getInt("end_time");

    /// <summary>It runs, and the player has come far enough for it.</summary>
    public static bool IsOpen => ServerTime.Now < EndTime && Event.getReq().canAfford();
}
