namespace GameServer;

/// <summary>The pages about an event have opened by themselves once more.</summary>
sealed class EventRoomsEducationSeen : Command
{
    protected override void Run()
    {
        Row group = Me["event_bingo_groups"][Int("eventBingoGroupId")];
        group["education_seen"] = 1;
        group.Add("education_pops", 1);
    }
}
