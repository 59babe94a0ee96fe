/*
 * Sets "max_seen" to 1 on the running bingo streak, by way of StreakSeen.
 */
namespace GameServer;

sealed class BingoStreaksMaxSeen() : StreakSeen(StreakBonuses.RowSet, "max_seen");
