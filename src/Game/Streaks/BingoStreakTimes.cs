/*
 * Ties the bingo streak feature to its start and end requests.
 */
namespace Ridar;

sealed class BingoStreakTimes() : LiveFeature("bingo_streaks", static id => new Server.BingoStreaksStart(id), static id => new Server.BingoStreaksEnd(id));
