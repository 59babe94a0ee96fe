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
        if (tournament.IsForTeams)
            foreach (GameObject team in standings.Participants.Select(id => Get("alliance", id)))
            {
                Resync(team["alliances"]);
                Resync(team["teams_trophies"]);
            }
    }
}
