namespace GameServer;

/// <summary>Opens a minigame to the player for as long as it is on.</summary>
sealed class WexlinEventStart() : OccasionStart("wexlin")
{
    protected override void Begin(Occasion occasion) => Me["wexlins"][occasion.Int("wexlin")]["end_time"] = occasion.End;
}
