namespace GameServer;

/// <summary>What happened in a round, as far as the server believes it.</summary>
/// <param name="Bingos">Of each card.</param>
/// <param name="Daubs">On all cards.</param>
sealed record RoundReport(Round Round, IReadOnlyList<int> Bingos, int Daubs);
