/*
 * Marks the launch as seen until SkelpinStart resets it to 0.
 */
namespace GameServer;

sealed class SkelpinLaunchSeen : Command
{
    protected override void Run() => Race.Of(Me)["launch_seen"] = 1;
}
