namespace GameServer;

/// <summary>The rooms have closed by themselves.</summary>
sealed class EventRoomsEnd() : OccasionEnd("event_bingo_group");
