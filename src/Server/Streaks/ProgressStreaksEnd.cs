namespace GameServer;

/// <summary>Its time is over by itself.</summary>
sealed class ProgressStreaksEnd() : OccasionEnd(DiamondDaubs.RowSet);
