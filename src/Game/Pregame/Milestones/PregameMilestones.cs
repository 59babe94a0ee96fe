/*
 * Gives the live feature pregame_milestone its key, and builds its start and end commands from the
 * scheduler's id.
 */
namespace Ridar;

sealed class PregameMilestones : LiveFeature
{
    public override string Key => "pregame_milestone";

    public override ServerBase.ServerCommand Start(int schedulerId) => new Server.PregameMilestonesStart(schedulerId);

    public override ServerBase.ServerCommand End(int schedulerId) => new Server.PregameMilestonesEnd(schedulerId);
}
