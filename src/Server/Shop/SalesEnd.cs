namespace GameServer;

/// <summary>The sale is over by its time.</summary>
sealed class SalesEnd() : OccasionEnd("sales");
