namespace GameServer;

/// <summary>What was offered is over by itself.</summary>
sealed class RollCallEnd() : OccasionEnd("roll_calls");
