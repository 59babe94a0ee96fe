/*
 * Ties the key pregame_milestone to its start and end commands, each made from an id.
 */
namespace Ridar;

sealed class PregameMilestoneTimes() : LiveFeature("pregame_milestone", static id => new Server.PregameMilestonesStart(id), static id => new Server.PregameMilestonesEnd(id));
