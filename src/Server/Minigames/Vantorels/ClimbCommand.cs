/*
 * Gives the commands of a climb the player's open one, or refuses when none waits.
 */
namespace GameServer;

abstract class ClimbCommand : Command
{
    protected OpenClimb Climb => OpenClimb.Of(Me, Rules) ?? throw new Refusal(ReplyCode.Refused, "no round has led the player to the mountain");

    /// <summary>
    /// The upper bound is exclusive: 1 to 6.
    /// </summary>
    protected int Die() => Random.Next(1, 7);
}
