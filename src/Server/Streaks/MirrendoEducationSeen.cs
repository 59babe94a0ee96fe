/*
 * Sets "education_seen" on the road that RoadCommand has found and checked.
 */
namespace GameServer;

sealed class MirrendoEducationSeen : RoadCommand
{
    protected override void Run(IRuleRow road) => road.Set("education_seen", 1);
}
