/*
 * Sets a flag and counts: repeated calls raise only the count.
 */
namespace GameServer;

sealed class EventShopsEducationSeen : EventShopCommand
{
    protected override void Run()
    {
        Shop["education_seen"] = 1;
        Shop.Add("education_pops", 1);
    }
}
