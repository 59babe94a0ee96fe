/*
 * Begins a bingo streak for an occasion; StreakStart.Begin finds its start and fills the row.
 */
namespace GameServer;

sealed class BingoStreaksStart() : StreakStart(StreakBonuses.RowSet);
