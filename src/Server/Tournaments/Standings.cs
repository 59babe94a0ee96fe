/*
 * Builds one ranked list when constructed and answers everything else from it. The constructor
 * settles the league, gathers the entries, either teams from the team ranking or the player among
 * residents, and looks up the league's design row. An entry's index plus one is its place, and
 * prizes, moves between leagues and the map for the game all follow from that. Scores are taken
 * over once, so a later change to them needs a new object.
 */
namespace GameServer;

/// <summary>How a tournament stands now, or stood when it ended: the player, or their team, among the residents.</summary>
sealed class Standings
{
    sealed record Entry(string Id, string Name, string Picture, long Score, int Time, bool IsMine);

    readonly Tournament _tournament;
    readonly Call _call;
    readonly List<Entry> _entries;
    readonly int _league;

    public Standings(Tournament tournament, Call call)
    {
        (_tournament, _call) = (tournament, call);
        GameObject? who = tournament.Participant(call);
        Row? join = tournament.Join(call);
        // Who has joined stays in the league noted in their join, even if their own changes
        // meanwhile; teams and players who only look get theirs from League.Of.
        _league = tournament.IsForTeams || join == null ? League.Of(who, tournament.Type) : join.Int("league");
        if (tournament.IsForTeams)
            _entries = [.. TeamRanking.Of(call).Board(tournament, _league)
                .Select(one => new Entry(one.Team.Id, one.Team.Main.Text("name"), one.Team.Main.Text("image"), one.Score, 0, one.Team == who))];
        else
        {
            IEnumerable<Entry> entries = Others();
            // Without a join the residents stand alone, so no entry is the player's and Place
            // gives 0.
            if (who != null && join != null)
                entries = entries.Append(new(who.Id, who.Main.Text("name"), who.Main.Text("image"), join.Long("score"), join.Int("score_time"), true));
            // With equal scores the earlier time comes first: 500 points at time 1000 stand above
            // 500 at 1200. If the times are equal too, the player goes before the residents.
            _entries = [.. entries.OrderByDescending(static entry => entry.Score).ThenBy(static entry => entry.Time).ThenByDescending(static entry => entry.IsMine)];
        }
        LeagueRow = call.Design["tournament_leagues"].FirstOrDefault(row => row.Int("tournament_id") == tournament.Type.Id && row.Int("league_id") == _league);
    }

    /// <summary>Null for tournaments without leagues.</summary>
    public DesignRow? LeagueRow { get; }

    public IEnumerable<string> Participants => _entries.Select(static entry => entry.Id);

    /// <summary>From 1; 0 for who doesn't take part.</summary>
    public int Place => _entries.FindIndex(static entry => entry.IsMine) + 1;

    /// <summary>What the player's place wins; null when it wins nothing.</summary>
    public DesignRow? Prize() => Prize(_call.Design, LeagueRow?.Int("reward_id") is > 0 and var own ? own : _tournament.Type.Int("reward_id"), Place);

    /// <summary>
    /// Both bounds count: a row from 4 to 10 covers places 4 and 10, but not 11. Where rows
    /// overlap, the first in the design wins.
    /// </summary>
    public static DesignRow? Prize(DesignTables design, int group, int place) =>
        design["tiered_rewards"].FirstOrDefault(row => row.Int("group_id") == group && row.Text("cohort_method") == "Rank" &&
            row.Int("cohort_min") <= place && place <= row.Int("cohort_max"));

    /// <summary>The row id of the league that somebody at that place goes to; null when they stay.</summary>
    public int? LeagueAfter(int place) => LeagueRow == null ? null
        : League.After(LeagueRow, place, LeagueRow.Int("room_size") is > 0 and var own ? own : _tournament.Type.Int("room_size"));

    /// <summary>As the game reads it.</summary>
    public Map Shown()
    {
        List<object?> leaders = [.. _entries.Select((entry, i) => (object?)Shown(entry, i + 1))];
        Map shown = new() { ["tournament_id"] = _tournament.Id, ["tournament_type"] = _tournament.Type.Id, ["league"] = _league, ["leaders"] = leaders };
        if (Place > 0)
            shown["me"] = leaders[Place - 1];
        if (LeagueRow != null)
            shown["promotions"] = Moves();
        return shown;
    }

    Map Shown(Entry entry, int place)
    {
        Map shown = new()
        {
            ["object_id"] = entry.Id, ["name"] = entry.Name, ["object_data"] = new Map { ["name"] = entry.Name, ["image"] = entry.Picture },
            ["score"] = entry.Score, ["score_time"] = entry.Time, ["rank"] = place, ["absoluteRank"] = place, ["totalJoinedUsers"] = _entries.Count,
        };
        if (entry.IsMine)
            shown["me"] = 1;
        return shown;
    }

    /// <summary>
    /// Asks LeagueAfter about each place and leaves out those who stay. A row id above the present
    /// one counts as a rise, so a tournament's league rows need ids that grow with the league.
    /// </summary>
    Map Moves()
    {
        Map rising = [], falling = [];
        for (int place = 1; place <= _entries.Count; place++)
            if (LeagueAfter(place) is { } to)
                (to > LeagueRow!.Id ? rising : falling)[_entries[place - 1].Id] = new Map { ["objectId"] = _entries[place - 1].Id, ["toLeague"] = to };
        return new()
        {
            ["tournamentId"] = _tournament.Id, ["tournamentTypeId"] = _tournament.Type.Id, ["tournamentLeagueId"] = _league, ["roomId"] = 1,
            ["players"] = _entries.ConvertAll(static object? (entry) => entry.Id), ["promotedPlayers"] = rising, ["demotedPlayers"] = falling,
        };
    }

    /// <summary>
    /// A tournament kind brings its own residents; without one, the usual rivals of this league
    /// fill the board.
    /// </summary>
    IEnumerable<Entry> Others() => (TournamentKind.Of(_tournament, _call)?.Others(_tournament) ?? new Rivals(_tournament, _call).In(_league))
        .Select(static one => new Entry(Residents.Id(one.Resident), one.Resident.Text("name"), one.Resident.Text("avatar"), one.Score, one.Time, false));
}
