namespace GameServer;

/// <summary>An event is announced once each time that it comes.</summary>
sealed class EventRoomsLaunchSeen : Command
{
    protected override void Run() => Me["event_bingo_groups"][Int("eventBingoGroupId")]["launch_seen"] = 1;
}
