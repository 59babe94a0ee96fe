namespace GameServer;

/// <summary>Its time is over. What was earned stays until the next one begins.</summary>
sealed class SeasonsEnd() : OccasionEnd("season");
