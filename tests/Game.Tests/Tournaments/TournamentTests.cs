/*
 * Runs the game's client against a server of its own, under a clock that the tests move, and
 * checks how tournaments score, settle and pay. Each test makes a Play, mostly with InLeague,
 * plays rounds with Begin and End or writes scores straight into the player's rows with Give.Cell,
 * and then moves the time. What comes of it is read in two ways: Sync refreshes what League and
 * Results show, while Info asks for one tournament by its id, even a past one. So a test keeps the
 * id of a week before it lets the week end.
 */
namespace GameTests;

public class TournamentTests
{
    const int Day = 86400, Tags = 340001, Season = 12, Teams = 5;

    /// <summary>
    /// Runs the host until the task is done, and only then takes the result; a task that failed
    /// throws its own exception here.
    /// </summary>
    static T Wait<T>(Play play, Task<T> task)
    {
        play.Host.Until(() => task.IsCompleted);
        return task.GetAwaiter().GetResult();
    }

    /// <summary>
    /// League, its join and the Results are read after this, since they show what the client last
    /// heard.
    /// </summary>
    static void Sync(Play play)
    {
        Task sync = TournamentSync.SyncTournaments();
        play.Host.Until(() => sync.IsCompleted);
    }

    /// <summary>
    /// Looked up anew each time: once a week has passed and Sync has run, it is the next week's,
    /// with another id and another join.
    /// </summary>
    static TournamentSync.Tournament League => TournamentSync.FindCurrentTournamentByType(1)!;

    /// <summary>With a room where every cell may be daubed.</summary>
    static Play InLeague(params (string Table, string Text)[] more)
    {
        // The room must name the odds by their id, 90, and Begin and End must name the room by its
        // own, 91. A test adds further rows through more.
        Play play = new(Give.Allow(Design.With([("bingo_room_odds", """{"like": 1, "id": 90, "daubs": [25, 25]}"""),
            ("bingo_rooms", """{"like": 1, "id": 91, "bingo_room_odds": 90}"""), .. more])));
        Give.Cell(play, "feature_unlocks", 4, "claims", 1);
        return play;
    }

    static void Begin(Play play) => play.Ask(static done => _ = new Server.BingoGameBegin(2, 91, 1, after: _ => done()));

    /// <summary>
    /// Ends the round that Begin has started, with no bingos and no items, so that daubs alone make
    /// the score. The reply is handed out of the callback, which has run by the time Ask returns.
    /// </summary>
    static Map End(Play play, int daubs)
    {
        Map reply = [];
        play.Ask(done => _ = new Server.BingoGameEnd(2, 91, [new() { ["bingos"] = 0, ["items"] = new Map() }],
            daubs, 0, false, false, false, false, 0, 0, 0, 0, 0, 0, 1, 0, after: answer =>
        {
            Assert.True(answer.wasSuccessful);
            reply = answer.parsed!;
            done();
        }));
        return reply;
    }

    /// <summary>
    /// 80 seconds are enough for all 25 daubs to count; after 16 seconds only 5 to 7 of them do, as
    /// the first test shows.
    /// </summary>
    static void Round(Play play, int daubs = 20)
    {
        Give.Cell(play, "currencies", 1, "amount", 1000);
        Begin(play);
        play.Time.Advance(TimeSpan.FromSeconds(80));
        End(play, daubs);
    }

    /// <summary>
    /// Syncs first, for the end of the current week, and stops 5 seconds past it. It doesn't sync
    /// again: until somebody does, League is still the old week.
    /// </summary>
    static void ToNextWeek(Play play)
    {
        Sync(play);
        play.Time.Advance(TimeSpan.FromSeconds(League.endTime - ServerTime.Now + 5));
    }

    /// <summary>
    /// Only letters of folder 3, those of the league; a season's result lies in folder 7.
    /// </summary>
    static List<VexmorRow> Results => [.. Game.Me!.getRowSet("messages").Where(static message => message.getInt("folder") == 3)];

    static Map Info(Play play, int id)
    {
        Map reply = [];
        play.Ask(done => _ = new ServerBase.TournamentsInfo(id, 1, false, false, answer => { reply = answer.parsed!; done(); }));
        return reply;
    }

    static int Mine(Map info, string column) => Values.Int(((Map)info["me"]!)[column]);

    /// <summary>
    /// In the order of the board, without the row that is marked as the player's.
    /// </summary>
    static List<int> Others(Map info) => [.. ((List<object?>)info["leaders"]!).Where(static leader => !((Map)leader!).ContainsKey("me"))
        .Select(static leader => Values.Int(((Map)leader!)["score"]))];

    [Fact]
    public void Who_plays_takes_part_and_rises_by_what_was_played()
    {
        using Play play = InLeague(("tournaments", """
            {"id": 2, "name": "All time", "score_rowset": "currencies", "score_rowkey": "2", "score_a_round": 1, "room_size": 10, "standing_id": 344}
            """));
        // Not waited for on purpose: the Sync that follows has to share its request, so that one
        // post is counted for two calls.
        _ = TournamentSync.SyncTournaments(); // who asks meanwhile waits for the same answer
        Sync(play);
        Assert.Equal(1, play.Posts.Count(static command => command == "TournamentsSync"));
        Assert.True(League.isRunning && !League.hasJoin);
        Begin(play);
        play.Time.Advance(TimeSpan.FromSeconds(80));
        Map reply = End(play, 15);
        Map info = (Map)reply["vellicorn_info"]!;
        // The reply to the round brings the score from before, 0, and the board from after it,
        // where the 15 daubs are already in.
        Assert.Equal((0, 15), (Values.Int(reply["vellicorn_score_before"]), Mine(info, "score")));
        List<int> scores = [.. ((List<object?>)info["leaders"]!).Select(static leader => Values.Int(((Map)leader!)["score"]))];
        Assert.Equal(30, scores.Count);
        Assert.Equal(scores.OrderDescending(), scores);
        // The round has joined already. Joining again must succeed and leave the 15 points alone,
        // which the next lines check.
        Assert.True(Wait(play, League.joinTournament())); // once more is no harm
        Sync(play);
        Assert.Equal((15, 1), (League.join!.score, League.join.league));
        Begin(play);
        play.Time.Advance(TimeSpan.FromSeconds(16));
        End(play, 25);
        Sync(play);
        Assert.InRange(League.join.score, 15 + 5, 15 + 7); // no more balls were called by then

        // Found by the standing_id of the row added above, not by that row's id, which is 2.
        ServerRequest board = Wait(play, TournamentSync.FindCurrentTournamentWithId(344)!.tournamentInfo());
        Assert.InRange(Values.Int(((Map)((List<object?>)board.parsed!["leaders"]!)[0]!)["score"]), 1, 30 * 40); // a month, at most so many rounds a day
    }

    [Fact]
    public void A_week_is_settled_once_however_late_and_counts_the_round_that_it_ends_in()
    {
        using Play play = InLeague();
        Round(play, 20);
        Sync(play);
        int week = League.id;
        // The round begins 10 seconds before the end and is finished 70 seconds after it, yet must
        // count for this week: 20 + 25 = 45.
        play.Time.Advance(TimeSpan.FromSeconds(League.endTime - ServerTime.Now - 10));
        Begin(play);
        play.Time.Advance(TimeSpan.FromSeconds(80));
        Sync(play);
        Assert.Empty(Results); // the last round is still on
        End(play, 25);
        Sync(play);
        // The second one must not bring a second letter.
        Sync(play);
        VexmorRow result = Assert.Single(Results);
        Assert.Equal(week, Json.ParseMap(result.getString("metadata"))!.GetValueForKey("tournament_id", 0));
        Map then = Info(play, week);
        Assert.Equal(45, Mine(then, "score"));

        play.Time.Advance(TimeSpan.FromDays(30)); // nobody plays on in a week that is over
        Map late = Info(play, week);
        // Compared as text, so that every name and score on the board counts, and not whether the
        // two are the same object.
        Assert.Equal(Json.Write(then["leaders"]), Json.Write(late["leaders"]));
        Sync(play);
        Assert.Single(Results);

        int id = result.getInt("id");
        List<int> codes = [];
        // The same letter is opened twice, and only the first time may pay.
        for (int i = 0; i < 2; i++)
            play.Ask(done => _ = new ServerBase.MessagesOpenAttachment(id, reply => { codes.Add(reply.code); done(); }));
        Assert.Equal(ReplyCode.Success, codes[0]);
        Assert.NotEqual(ReplyCode.Success, codes[1]);
    }

    /// <summary>The week ends in the round, or later, and may be settled before the advertisement has ended: then they count for the next one.</summary>
    [Theory]
    [InlineData(10, false, 70, 0)]
    [InlineData(81, false, 70, 0)]
    [InlineData(81, true, 45, 25)]
    public void Tags_are_doubled_for_the_week_that_the_round_has_counted_for(int left, bool isSettled, int last, int next)
    {
        using Play play = InLeague();
        // Dated ahead of all others, this join must not be taken for the latest: then its 9 tags
        // would be doubled, and not the 25 of the round.
        Give.Cell(play, "tournament_joins", 1, "joined_time", ServerTime.Now + 300 * Day); // the date was wrong once
        Give.Cell(play, "tournament_joins", 1, "last_tags", 9);
        Round(play, 20);
        Sync(play);
        int week = League.id;
        // With 10 seconds left the week ends during the round; with 81 it ends a second after the
        // round, before the advertisement.
        play.Time.Advance(TimeSpan.FromSeconds(League.endTime - ServerTime.Now - left));
        Begin(play);
        play.Time.Advance(TimeSpan.FromSeconds(80));
        End(play, 25);
        play.Time.Advance(TimeSpan.FromSeconds(30));
        // Settles the week at 20 + 25 = 45, so the 25 from doubling go to the next one. Without
        // this they still reach the old week, which makes 70.
        if (isSettled)
            Sync(play);
        play.Ask(static done => _ = new ServerBase.VideoAdsWatched(Constants.AdPlacements.DoubleTagPostGame, _ => done()));
        int told = 0;
        play.Ask(done => _ = new Server.BingoDoubleEarnedTags(after: reply => { told = reply.parsed!.GetValueForKey("totalEarnedTags", 0); done(); }));
        Sync(play);
        Assert.Equal((50, last, next), (told, Mine(Info(play, week), "score"), (int)(League.join?.score ?? 0)));
        Assert.Single(Results);
    }

    /// <summary>The league, the season's ranking, the first cup of the race and the week of teams, of which those that players have founded are ahead.</summary>
    [Theory]
    [InlineData(1, -1, 0)]
    [InlineData(1, 1, 1)]
    [InlineData(Season, -1, 0)]
    [InlineData(Season, 1, 1)]
    [InlineData(7, -1, 0)]
    [InlineData(7, 1, 1)]
    [InlineData(Teams, 0, 0)]
    public void Of_two_who_are_level_the_first_to_get_there_is_ahead(int kind, int later, int behind)
    {
        using Play play = InLeague();
        Give.Cell(play, "payouts_milestones", 1, "claims", 12);
        foreach (int feature in (ReadOnlySpan<int>)[16, 22])
            Give.Cell(play, "feature_unlocks", feature, "claims", 1);
        play.Time.Advance(TimeSpan.FromDays(4)); // to the Friday of a race
        // A team takes part without joinTournament, but it has to be founded before the syncs that
        // look for its tournament.
        if (kind == Teams)
            play.Ask(static done => _ = new ServerBase.AlliancesCreate("Late larks", 0, "", "", 3, 1, _ => done(), false));
        play.Ask(static done => LiveOpsSync.syncAll().ContinueWith(_ => done(), TaskContinuationOptions.ExecuteSynchronously));
        Sync(play);
        TournamentSync.Tournament tournament = TournamentSync.FindCurrentTournamentByType(kind)!;
        if (kind != Teams)
            Assert.True(Wait(play, tournament.joinTournament()));
        play.Time.Advance(TimeSpan.FromDays(1));
        // After a day the first on the board has points to draw level with.
        Map rival = (Map)((List<object?>)Info(play, tournament.id)["leaders"]!)[0]!;
        // A team's score is a currency of the team. No time is set for it, so this case has no
        // earlier or later.
        if (kind == Teams)
            Give.Cell(play, "currencies", 35, "amount", Values.Int(rival["score"]), isOfTeam: true);
        else
        {
            Give.Cell(play, "tournament_joins", tournament.id, "score", Values.Int(rival["score"]));
            // With the same score, -1 means that the player got there before the rival and is
            // first; 1 means after, and second.
            Give.Cell(play, "tournament_joins", tournament.id, "score_time", Values.Int(rival["score_time"]) + later);
        }
        Assert.Equal(1 + behind, Mine(Info(play, tournament.id), "rank"));
    }

    [Fact]
    public void Weeks_carry_players_to_where_their_pace_belongs()
    {
        foreach ((int rounds, int least, int most) in new[] { (2, 1, 2), (20, 5, 6) })
        {
            using Play play = InLeague();
            // Starts at the beginning of a week, so that all eight are played in full.
            ToNextWeek(play);
            List<int> places = [];
            for (int week = 0; week < 8; week++)
            {
                Round(play);
                Sync(play);
                int id = League.id;
                for (int day = 1; day <= 7; day++)
                {
                    List<int> others = Others(Info(play, id));
                    // The total up to this day, not an addition: 20 rounds a day make 1800 on the
                    // third. The others are read before and after, since their scores must not
                    // follow the player's.
                    Give.Cell(play, "tournament_joins", id, "score", rounds * day * 30); // the rest of the day in one go
                    Assert.All(Others(Info(play, id)).Zip(others), static one => Assert.InRange(one.First - one.Second, 0, 2)); // a second has passed
                    // Six such steps leave room for the round of 80 seconds, so that the seventh
                    // day is still in the same week.
                    if (day < 7)
                        play.Time.Advance(TimeSpan.FromDays(1) - TimeSpan.FromMinutes(2)); // the round took a while
                }
                ToNextWeek(play);
                Sync(play);
                places.Add(Mine(Info(play, id), "rank"));
            }
            if (rounds == 20) // more than any resident, and some keep pace
            {
                Assert.All(places, static place => Assert.InRange(place, 1, 9));
                // The first week is left out. After it the place has to change now and then, but
                // not be another one each week.
                Assert.InRange(places.Skip(1).Distinct().Count(), 2, 7);
            }
            Assert.Equal(8, Results.Count);
            // A league of 0 counts as the first.
            Assert.InRange(Math.Max(1, Game.Me!.getInt("tournament_1_league")), least, most);
        }
    }

    /// <summary>Half a year of six rounds a day: all weeks of the league, all seasons, and the board of all seasons.</summary>
    [Fact]
    public void First_places_are_won_and_lost_with_the_last_rounds()
    {
        const int days = 180, rounds = 6, tagsARound = 100, pointsARound = 450, points = 66, ofAllTime = 12547;
        using Play play = InLeague();
        Give.Cell(play, "feature_unlocks", 22, "claims", 1);
        // A fixed seed, so that each run plays the same half year.
        Random chance = new(1);
        List<int> weeks = [], seasons = [], ever = [];
        List<double> near = []; // in days of play
        int week = 0, season = 0;
        double earned = 0;
        for (int day = 0; day < days; day++)
        {
            Sync(play);
            int nextSeason = TournamentSync.FindCurrentTournamentByType(Season)!.id;
            // A new id means that the week before is over: its final place is noted before the id
            // is replaced. The week still on at the end is never noted.
            if (week > 0 && week != League.id)
                Note(weeks, week, rounds * tagsARound);
            if (season > 0 && season != nextSeason)
                Note(seasons, season, rounds * pointsARound);
            (week, season) = (League.id, nextSeason);
            Give.Cell(play, "currencies", 1, "amount", 1000);
            Begin(play);
            // The pace grows from 0.3 to the full one on day 14, and each day varies by half: day
            // 0 brings 2700 × 0.3 = 810, times 0.5 to 1.5. The sum runs on over all seasons.
            earned += rounds * pointsARound * Math.Min(1, 0.3 + day / 20.0) * (0.5 + chance.NextDouble());
            Give.Cell(play, "currencies", points, "amount", (int)earned);
            play.Time.Advance(TimeSpan.FromSeconds(80));
            End(play, 20);
            Sync(play);
            // The round has brought 20 itself; this adds the rest of the day, 420 to 780.
            Give.Cell(play, "tournament_joins", week, "score", (int)League.join!.score + (int)(rounds * tagsARound * (0.7 + 0.6 * chance.NextDouble())));
            // With the 80 seconds of the round this makes exactly one day, so every pass starts at
            // the same hour.
            play.Time.Advance(TimeSpan.FromDays(1) - TimeSpan.FromSeconds(80));
            if (day % 7 == 0)
                ever.Add(Mine(Info(play, ofAllTime), "rank"));
        }
        foreach (List<int> places in new[] { weeks, seasons })
        {
            Assert.All(places, static place => Assert.InRange(place, 1, 8));
            Assert.Contains(1, places);
            Assert.InRange(places.Count(static place => place == 1), 1, places.Count * 2 / 3);
        }
        Assert.InRange(near.Count(static days => days < 1), near.Count * 0.8, near.Count);
        // One entry for every seventh day: this one is day 7, and those from 8 on begin with day
        // 56.
        Assert.InRange(ever[1], 10, 30);
        Assert.All(ever[8..], static place => Assert.InRange(place, 1, 4));
        // There are 26 entries, 18 of them from the eighth on. At most 16 of these may be first
        // places, so at least two are not.
        Assert.InRange(ever[8..].Count(static place => place == 1), 2, ever.Count - 10);

        void Note(List<int> places, int id, int aDay)
        {
            Map info = Info(play, id);
            int mine = Mine(info, "score");
            places.Add(Mine(info, "rank"));
            // The gap to the nearest other score, in days of play: 300 tags at 600 a day are 0.5.
            near.Add(Others(info).Min(score => Math.Abs(score - mine)) / (double)aDay);
        }
    }

    /// <summary>What somebody else reads in the player's profile.</summary>
    static int RankForOthers(Play play, string player) => Task.Run(async () =>
    {
        using Wire other = new(play.Server!.Address);
        // All this runs on the thread pool, so that blocking for the result doesn't hold up what
        // comes after each await.
        await other.SignIn();
        return Values.Int((await other.Send("ProfileQuickView", fields: new() { ["userId"] = player }))["seasons_rank"]);
    }).GetAwaiter().GetResult();

    [Fact]
    public void The_ranking_of_a_season_pays_what_stands_beside_the_player()
    {
        const int results = 7;
        using Play play = InLeague();
        Give.Cell(play, "feature_unlocks", 22, "claims", 1);
        play.MakeLayers();
        play.Ask(static done => LiveOpsSync.syncAll().ContinueWith(_ => done(), TaskContinuationOptions.ExecuteSynchronously));
        Sync(play);
        TournamentSync.Tournament season = TournamentSync.FindCurrentTournamentByType(Season)!;
        // A minute before the end, so that nobody can catch up with the million points given
        // below.
        play.Time.Advance(TimeSpan.FromSeconds(season.endTime - ServerTime.Now - 60));
        Assert.True(Wait(play, season.joinTournament()));
        Give.Cell(play, "tournament_joins", season.id, "score", 1_000_000);
        Assert.Equal(1, Mine(Info(play, season.id), "rank")); // whose prize is no other's
        Assert.Equal(1, RankForOthers(play, Game.Me!.id));
        ModalSeasons.Make(ModalSeasons.Tabs.Leaderboard);
        play.Host.Run(4);
        RankRow mine = MonoModal.OpenModals[^1].Object.GetAllBelow<RankRow>().First(static row => row.state is RankRow.StateMine);
        // The amount as the player reads it, taken before the season ends; the letter's amount is
        // put through the same formatting to compare.
        string shown = mine.Object.Find("prizes/things")!.Children[0].Find("amount")!.Get<Text>()!.Value;
        MonoModal.CloseAll();
        play.Time.Advance(TimeSpan.FromDays(1));
        Sync(play);
        VexmorRow letter = Game.Me!.getRowSet("messages").Single(static message => message.getInt("folder") == results);
        Assert.Equal(shown, Helpers.Number(letter.getVXM("attachment").tokens[0].target()));
    }

    [Fact]
    public void Rewards_on_the_way_begin_anew_and_what_was_left_comes_with_the_result()
    {
        using Play play = InLeague();
        Round(play, 20);
        Give.Cell(play, "currencies", Tags, "amount", 160);
        List<int> codes = [];
        play.Ask(done => _ = new ServerBase.PayoutsMilestonesClaim(340011, 50, null, reply => { codes.Add(reply.code); done(); }));
        play.Ask(done => _ = new ServerBase.PayoutsMilestonesClaim(340001, 50, null, reply => { codes.Add(reply.code); done(); }));
        Assert.NotEqual(ReplyCode.Success, codes[0]); // that one is for those who have a pass
        Assert.Equal(ReplyCode.Success, codes[1]);
        // The ids next to the one just claimed, five in all; codes[2..] are their replies.
        for (int other = 340002; other <= 340006; other++)
            play.Ask(done => _ = new ServerBase.PayoutsMilestonesClaim(other, 50, null, reply => { codes.Add(reply.code); done(); }));
        Assert.All(codes[2..], static code => Assert.Equal(ReplyCode.Refused, code)); // those are of other leagues
        ToNextWeek(play);
        Round(play, 20);
        // 20 and not 180: the tags of the old week are gone, and so is the claim up to 50.
        Assert.Equal(20, Game.Me!.getRowSet("currencies").getOrCreate(Tags).getInt("amount"));
        Assert.Equal(0, Game.Me.getRowSet("payouts_milestones").getOrCreate(340001).getInt("last_claim_target"));
        // Of 160 tags only the rewards up to 50 were claimed, so the rest has to be in the letter.
        Assert.Contains(Assert.Single(Results).getVXM("attachment").tokens, static token => token is VexmorMLLeafPayoutsRandom);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_pass_that_ends_before_its_week_or_with_it_pays_its_share(bool isBefore)
    {
        using Play play = InLeague();
        Round(play);
        Sync(play);
        Give.Cell(play, "currencies", Tags, "amount", 160);
        // The pass is made active by hand, and ends either now, in the middle of the week, or
        // together with it.
        foreach ((string column, int value) in new[] { ("runs", 1), ("premium_active", 1), ("end_time", isBefore ? ServerTime.Now : League.endTime) })
            Give.Cell(play, "payouts_milestones", 47, column, value);
        if (!isBefore)
            ToNextWeek(play);
        play.Ask(done => _ = new Server.PassNewUserEnd(after: _ => done()));
        Assert.Equal(0, Game.Me!.getRowSet("payouts_milestones").getOrCreate(47).getInt("premium_active"));
        Assert.InRange(Game.Me.getRowSet("payouts_milestones").getOrCreate(340011).getInt("last_claim_target"), 1, 160);
        // Something is left over only when the pass ends while its week still runs.
        Assert.Equal(isBefore, Game.Me.getRowSet("payouts_milestones").getOrCreate(47).get<List<object?>>("left_over") != null);
    }
}
