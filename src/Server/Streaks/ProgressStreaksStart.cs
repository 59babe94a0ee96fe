/*
 * Begins a diamond daubs streak for an occasion, by way of StreakStart.Begin.
 */
namespace GameServer;

sealed class ProgressStreaksStart() : StreakStart(DiamondDaubs.RowSet);
