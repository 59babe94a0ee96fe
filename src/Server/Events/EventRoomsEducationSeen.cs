namespace GameServer;

/// <summary>The pages about an event have opened by themselves once more.</summary>
sealed class EventRoomsEducationSeen : EventRoomCommand
{
    protected override void Run()
    {
        Group["education_seen"] = 1;
        Group.Add("education_pops", 1);
    }
}
