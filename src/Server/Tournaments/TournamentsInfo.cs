/*
 * Copies the standings of one tournament into the reply and resyncs the rows that belong to the
 * others on the board, after settling the team ranking if teams compete.
 */
namespace GameServer;

/// <summary>How a tournament stands, or ended.</summary>
sealed class TournamentsInfo : Command
{
    protected override void Run()
    {
        Tournament tournament = Tournament.Find(Design, Int("tournament_id"), Now);
        if (tournament.IsForTeams)
            TeamRanking.Of(Call).Settle();
        Standings standings = new(tournament, Call);
        foreach ((string key, object? value) in standings.Shown())
            Reply[key] = value;
        // Ids are those of teams or of players, depending on the tournament. The player's own rows
        // are passed over, as are ids for which no player is found.
        foreach (string id in standings.Participants)
            if (tournament.IsForTeams)
            {
                GameObject team = Get("alliance", id);
                Resync(team["alliances"]);
                Resync(team["teams_trophies"]);
            }
            else if (id != Me.Id && Residents.Player(id, Call) is { } player)
            {
                Resync(player["users"]);
                Resync(player["name_tags"]);
                Resync(player["skelpin"]);
            }
    }
}
