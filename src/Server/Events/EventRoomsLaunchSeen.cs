namespace GameServer;

/// <summary>An event is announced once each time that it comes.</summary>
sealed class EventRoomsLaunchSeen : EventRoomCommand
{
    protected override void Run() => Group["launch_seen"] = 1;
}
