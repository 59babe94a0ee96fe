/*
 * Sets the flag that OpenEventShop clears when a shop opens.
 */
namespace GameServer;

sealed class EventShopsLaunchSeen : EventShopCommand
{
    protected override void Run() => Shop["launch_seen"] = 1;
}
