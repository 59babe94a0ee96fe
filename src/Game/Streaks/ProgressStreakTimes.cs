/*
 * Ties the progress streak's rows to the server requests that start and end it.
 */
namespace Ridar;

sealed class ProgressStreakTimes() : LiveFeature("progress_streaks", static id => new Server.ProgressStreaksStart(id), static id => new Server.ProgressStreaksEnd(id));
