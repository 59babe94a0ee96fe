namespace GameServer;

/// <summary>Its time is over by itself.</summary>
sealed class BingoStreaksEnd() : OccasionEnd(StreakBonuses.RowSet);
