/*
 * Replaces the team's pass code, for ranks that may see it.
 */
namespace GameServer;

sealed class AlliancesPasscodeReset : Command
{
    protected override void Run()
    {
        Team team = Team.Mine(Call);
        team.Need("see_passcode");
        team.ResetPassCode();
    }
}
