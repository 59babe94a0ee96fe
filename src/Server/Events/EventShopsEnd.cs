namespace GameServer;

/// <summary>It has closed by itself. What the player hasn't spent is good for the next one.</summary>
sealed class EventShopsEnd() : OccasionEnd("event_shop");
