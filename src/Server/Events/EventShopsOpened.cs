namespace GameServer;

/// <summary>The player has looked into the shop, which need not be announced any more.</summary>
sealed class EventShopsOpened : Command
{
    protected override void Run()
    {
        Me.Personal["event_shop_alert"] = 0;
        foreach (Row shop in Me["event_shops"].Where(shop => shop.Int("end_time") > Now))
            shop["launch_seen"] = 1;
    }
}
