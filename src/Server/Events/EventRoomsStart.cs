namespace GameServer;

/// <summary>Opens the rooms of an event to the player, as new as on the first day.</summary>
sealed class EventRoomsStart() : OccasionStart("event_bingo_group")
{
    protected override void Begin(Occasion occasion)
    {
        Row group = Me["event_bingo_groups"][occasion.Int("event_bingo_group")];
        (group["start_time"], group["end_time"], group["theme"]) = (occasion.Start, occasion.End, Math.Max(1, occasion.Int("theme")));
        (group["launch_seen"], group["child_claims"]) = (0, 0);
    }
}
