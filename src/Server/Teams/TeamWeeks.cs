/*
 * Ranks teams by the collection points that each brought in a calendar week, and settles the weeks
 * that are over. Ranked, Points, Habitual and Worth work the order out on demand, for Board as
 * well as for settling. The public Settle first closes finished weeks for every team, keeping its
 * progress in the directory's "teams" row, and then turns the player's own "team_weeks" rows into
 * letters. That order matters, because the letters need the place and league that the private
 * Settle writes into each team's join.
 */
namespace GameServer;

/// <summary>
/// The tournament of teams: each week of their collection is one, and all that it brings a team counts. Whoever asks first after its end
/// settles it for everybody. Members find their prize when they come back.
/// </summary>
sealed class TeamWeeks : TeamRanking
{
    /// <summary>Weeks that the teams of residents have behind them when a server begins.</summary>
    const int Past = 20;

    /// <summary>
    /// The number in MyLeague must be the same as Type, since League.Of reads a team's league from
    /// a column named after the type's id.
    /// </summary>
    const int Type = 5, TopTen = 10, GiftOfTheGame = 11, Letter = 370001;
    const string Joins = "tournament_joins", Trophies = "teams_trophies", Parts = "team_weeks", MyLeague = "tournament_5_league";

    /// <summary>
    /// Worth's sums by day of the week and number of reveals, so that residents with the same pair
    /// share one calculation.
    /// </summary>
    readonly Dictionary<(int Day, int Reveals), long> _worth = [];

    /// <summary>Teams of residents go on only when somebody has looked at them before.</summary>
    List<Team> Teams => field ??= [.. Team.All(Call).Select(one => one.Team.Data["life"][""]["seen"] == null ? one.Team : Team.Find(one.Team.Id, Call)!)];

    /// <summary>
    /// An id found in the calendar gives that week's teams of one league. Any other id gives a
    /// table of all teams by trophy 1, then 2, 3 and 4, and the league plays no part.
    /// </summary>
    public override IEnumerable<(GameObject Team, long Score)> Board(Tournament tournament, int league)
    {
        if (Calendar.Find(Design["calendar"], tournament.Id) is { } week)
            return Ranked(week).Where(one => League.Of(one.Team, tournament.Type) == league);
        return Teams.Select(static team => (team.Data, Won(team.Data, 1)))
            .OrderByDescending(static one => one.Item2).ThenByDescending(static one => Won(one.Data, 2))
            .ThenByDescending(static one => Won(one.Data, 3)).ThenByDescending(static one => Won(one.Data, 4));

        static long Won(GameObject team, int trophy) => team[Trophies].Find(trophy)?.Long("amount") ?? 0;
    }

    /// <summary>Of those who are level, the first to get there is ahead.</summary>
    List<(GameObject Team, long Score)> Ranked(Occasion week) =>
        [.. Teams.Select(team => (team.Data, Points(team, week))).OrderByDescending(static one => one.Item2)
            .ThenBy(one => one.Data[Joins].Find(week.Id)?.Int("score_time") ?? week.End)];

    /// <summary>
    /// The live balance counts while the team's "life" is still in that week, and after that the
    /// score kept in its join. Only a team with neither is reckoned by Habitual.
    /// </summary>
    long Points(Team team, Occasion week) =>
        team.Data["life"][""].Int("week") == week.Id ? team.Data["currencies"][Currencies.TeamPoints].Long("amount")
            : team.Data[Joins].Find(week.Id)?.Long("score") ?? Habitual(team, week);

    /// <summary>What residents bring their team while nobody looks.</summary>
    long Habitual(Team team, Occasion week)
    {
        // This is null for a team that the design doesn't know. No resident's team equals null, so
        // such a team without members gets 0.
        int? home = Residents.FindTeam(Design, team.Id)?.Id;
        IEnumerable<DesignRow> residents = team.Members.Count > 0 ? team.Members.Select(member => Residents.Find(Design, member.Key)).OfType<DesignRow>()
            : Design["residents"].Where(resident => resident.Int("team") == home);
        long points = 0;
        // Days count from 1: if the week starts on day 100, day 102 uses item 3. Each day is
        // judged at its last second, or at the week's end or the present if that is earlier.
        foreach (DesignRow resident in residents)
            for (int day = week.Start / Seconds.Day, until = Math.Min(week.End, Now); day <= until / Seconds.Day; day++)
                points += Worth(day - week.Start / Seconds.Day + 1, TeamLife.Reveals(resident, week, day, Math.Min(until, (day + 1) * Seconds.Day - 1)));
        return points;
    }

    long Worth(int day, int reveals)
    {
        if (reveals == 0 || Design["teams_collection_items"][day] is not { } item)
            return 0;
        // Payouts add up reveal by reveal: three reveals are worth the payouts worked out with 2,
        // 1 and 0. The recursion ends at 0 reveals.
        if (!_worth.TryGetValue((day, reveals), out long worth))
            _worth[(day, reveals)] = worth = Worth(day, reveals - 1) + (long)new VexmorMLNode(item["alliance_payout_ml"], Rules, reveals - 1).target();
        return worth;
    }

    public override void Settle()
    {
        Row done = Get("directory", "teams")["numbers"][""];
        // Goes on one second after the end of the last settled week, or looks back 20 weeks when
        // none was settled yet. Noting each end below keeps trophies from being given twice.
        foreach (Occasion week in Calendar.Between(Design["calendar"], done.Int("settled") is > 0 and var last ? last + 1 : Now - Past * Seconds.Week, Now)
                     .Where(week => week.Int("tournament") == Type && week.End < Now))
        {
            Settle(week);
            done["settled"] = week.End;
            Call.Afterwards.Add(() => World.Chat.TellTeams("tournamentSync"));
        }
        // The list is a copy, as rows are deleted on the way. A part goes even when no join,
        // league or prize is found for it.
        foreach (Row part in Me[Parts].Where(part => Calendar.Find(Design["calendar"], int.Parse(part.Key)) is not { } week || week.End < Now).ToList())
        {
            if (Get("alliance", part.Text("team"))[Joins].Find(part.Key) is { } join && LeagueRow(join.Int("league")) is { } league &&
                Standings.Prize(Design, league.Int("reward_id_members"), join.Int("place")) is { } prize)
                Mailbox.Put(Me, GiftOfTheGame, "-1", Me.Id, Values.Text(Letter), Now)["attachment"] = Json.Write(Payer.Fixed(new(prize["payout"], Rules)));
            Me[Parts].Delete(part);
        }
    }

    void Settle(Occasion week)
    {
        List<(GameObject Team, long Score)> ranked = [.. Ranked(week).Where(static one => one.Score > 0)];
        for (int place = 1; place <= Math.Min(TopTen, ranked.Count); place++)
        {
            // Trophies go by the place among all leagues: second place adds to trophies 2 and 4,
            // fifth place only to 4.
            if (place <= 3)
                ranked[place - 1].Team[Trophies][place].Add("amount", 1);
            ranked[place - 1].Team[Trophies][4].Add("amount", 1);
        }
        // Places start again at 1 in each league, and the groups are formed before any team is
        // moved to another.
        foreach (var room in ranked.GroupBy(one => League.Of(one.Team, Design["tournaments"][Type]!)).ToList())
        {
            int place = 0;
            foreach ((GameObject team, _) in room)
            {
                place++;
                if (team[Joins].Find(week.Id) is { } join)
                    (join["place"], join["league"]) = (place, room.Key);
                // After gives the id of a row, which has to be turned into the league's own number
                // before it is stored.
                if (LeagueRow(room.Key) is { } league && League.After(league, place, league.Int("room_size")) is { } next)
                    team.Main[MyLeague] = Design["tournament_leagues"][next]!.Int("league_id");
            }
        }
    }

    DesignRow? LeagueRow(int league) => Design["tournament_leagues"].FirstOrDefault(row => row.Int("tournament_id") == Type && row.Int("league_id") == league);
}
