/*
 * Answers the command "tournamentSync" by syncing the tournaments, whatever the message holds.
 */
namespace Ridar;

sealed class TournamentMessage : ISystemMessage
{
    public string Command => "tournamentSync";

    public void Received(Map message) => TournamentSync.SyncTournaments();
}
