/*
 * Team.Mine refuses a player without a team; Leave then tells the members who remain.
 */
namespace GameServer;

sealed class AlliancesLeave : Command
{
    protected override void Run() => Team.Mine(Call).Leave(Me);
}
