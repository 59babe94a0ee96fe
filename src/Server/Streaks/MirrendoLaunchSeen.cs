/*
 * Sets "launch_seen" on the road that RoadCommand has found and checked.
 */
namespace GameServer;

sealed class MirrendoLaunchSeen : RoadCommand
{
    protected override void Run(IRuleRow road) => road.Set("launch_seen", 1);
}
