/*
 * Sets "launch_seen" to 1 on the running bingo streak, by way of StreakSeen.
 */
namespace GameServer;

sealed class BingoStreaksSeen() : StreakSeen(StreakBonuses.RowSet, "launch_seen");
