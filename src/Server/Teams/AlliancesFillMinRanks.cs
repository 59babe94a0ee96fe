/*
 * Has Team.FillRanks fill the ranks of the player's own team.
 */
namespace GameServer;

sealed class AlliancesFillMinRanks : Command
{
    protected override void Run() => Team.Mine(Call).FillRanks();
}
