namespace GameServer;

/// <summary>How a tournament stands: the player, or their team, among the residents.</summary>
sealed class TournamentsInfo : Command
{
    sealed record Entry(string Id, string Name, string Picture, long Score, int Time, bool IsMine);

    protected override void Run()
    {
        Tournament tournament = Tournament.Find(Design, Int("tournament_id"), Now);
        GameObject? who = tournament.Participant(Call);
        Row? join = who?["tournament_joins"].Find(tournament.Id);
        int league = join?.Int("league") ?? Math.Max(1, who?.Main.Int($"tournament_{tournament.Type.Id}_league") ?? 1);
        List<Entry> entries = [.. Others(tournament, league)];
        if (who != null && join != null)
            entries.Add(new(who.Id, who.Main.Text("name"), who.Main.Text("image"), join.Long("score"), join.Int("score_time"), true));
        List<object?> leaders = [.. entries.OrderByDescending(static entry => entry.Score).ThenBy(static entry => entry.Time).Select((entry, i) => Shown(entry, i + 1, entries.Count))];
        (Reply["tournament_id"], Reply["tournament_type"], Reply["league"], Reply["leaders"]) = (tournament.Id, tournament.Type.Id, league, leaders);
        if (leaders.Find(static leader => ((Map)leader!).ContainsKey("me")) is { } me)
            Reply["me"] = me;
    }

    static object? Shown(Entry entry, int rank, int all)
    {
        Map shown = new()
        {
            ["object_id"] = entry.Id, ["name"] = entry.Name, ["object_data"] = new Map { ["name"] = entry.Name, ["image"] = entry.Picture },
            ["score"] = entry.Score, ["score_time"] = entry.Time, ["rank"] = rank, ["absoluteRank"] = rank, ["totalJoinedUsers"] = all,
        };
        if (entry.IsMine)
            shown["me"] = 1;
        return shown;
    }

    /// <summary>The residents who play in that league this time: always the same ones, who get on by their habits.</summary>
    IEnumerable<Entry> Others(Tournament tournament, int league)
    {
        int until = Math.Min(Now, tournament.End), from = tournament.Start > 1 ? tournament.Start : Me.Personal.Int("creation_time") - 30 * 86400;
        double worth = tournament.Type.Number("score_a_round");
        DesignRow[] all = [.. Design["residents"]];
        if (tournament.IsForTeams)
            return Design["resident_teams"].Select(team => new Entry(Residents.TeamId(team), team.Text("name"), team.Text("logo"),
                all.Where(member => member.Int("team") == team.Id).Sum(Score), until, false));
        new Random(tournament.Id % 100_000 * 31 + league).Shuffle(all);
        return all.Take(tournament.Type.Int("room_size") - 1).Select(resident => new Entry(Residents.Id(resident), resident.Text("name"), resident.Text("avatar"), Score(resident), until, false));

        long Score(DesignRow resident) => (long)(Residents.Rounds(resident, from, until) * resident.Number("skill") * worth);
    }
}
