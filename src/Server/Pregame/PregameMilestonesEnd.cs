namespace GameServer;

/// <summary>Their time is over by itself.</summary>
sealed class PregameMilestonesEnd() : OccasionEnd("pregame_milestone");
