/*
 * Passes the team's requests and the player's symbol rows to Resync.
 */
namespace GameServer;

sealed class TeamsSyncRequests : Command
{
    protected override void Run()
    {
        Resync(Team.Mine(Call).Data["requests"]);
        Resync(Me["teams_collection_symbols"]);
    }
}
