namespace GameServer;

/// <summary>The player has looked into the shop.</summary>
sealed class EventShopsOpened : Command
{
    protected override void Run() => Me.Personal["event_shop_alert"] = 0;
}
