/*
 * Sets "education_seen" to 1 on the running bingo streak; StreakSeen refuses when none runs.
 */
namespace GameServer;

sealed class BingoStreaksEducationSeen() : StreakSeen(StreakBonuses.RowSet, "education_seen");
