/*
 * Plays whole games against the server to check the weekly ranking of teams: how points count, who
 * is ahead, and what is paid once a week is over. A test opens its own Play, joins a team and
 * syncs the tournaments, because the current week can only be looked up after that. Board, Week
 * and Won read rankings by request, while Trophies and League look into the server's rows. Time is
 * moved with play.Time instead of waited for, and an ended week is settled by the next sync that
 * somebody sends.
 */
namespace GameTests;

/// <summary>The tournament of teams.</summary>
public class TeamWeeksTests
{
    const int Weekly = 5, AllTime = 6, AllTimeId = 345;

    /// <summary>
    /// The callback stores the answer before it calls done, since play.Ask waits for done and reply
    /// is returned right after it.
    /// </summary>
    static Map Board(Play play, int id, int type)
    {
        Map reply = [];
        play.Ask(done => _ = new ServerBase.TournamentsInfo(id, type, false, false, answer => { reply = answer.parsed!; done(); }));
        return reply;
    }

    /// <summary>
    /// Keeps the server's order, so an index in this list is a team's place, counted from 0. The
    /// week is looked up on every call, because its id is another one after the week has ended.
    /// </summary>
    static List<TournamentLeaderInfo> Week(Play play) => [.. TournamentInfoData.Make(Board(play, TournamentSync.FindCurrentTournamentByType(Weekly)!.id, Weekly)).leaders];

    /// <summary>
    /// Adds up one kind of trophy over the teams of the all-time ranking. Trophy 1 grows by one
    /// with each settled week, so its sum serves as a count of weeks.
    /// </summary>
    static int Won(Play play, int trophy) => TournamentInfoData.Make(Board(play, AllTimeId, AllTime)).leaders.Sum(team => Trophies(team.objectId, trophy));

    /// <summary>
    /// Reads the server's own row and not the game's copy. A team without a row for this trophy
    /// counts as 0, but the team itself must exist.
    /// </summary>
    static int Trophies(int team, int trophy) => VexmorAuthorityServer.Singleton.get(Values.Text(team), "alliance")!.getRowSet("teams_trophies").get(trophy)?.getInt("amount") ?? 0;

    static int League(int team) => VexmorAuthorityServer.Singleton.get(Values.Text(team), "alliance")!.getInt("tournament_5_league");

    /// <summary>
    /// Keeps the game's frames running until the task is done, which blocking on the task would
    /// not. A task that failed counts as completed too.
    /// </summary>
    static void Wait(Play play, Task task) => play.Host.Until(() => task.IsCompleted);

    static List<VexmorRow> Letters(Play play)
    {
        // The order matters: this sync settles a week that has ended and so writes the letter,
        // which the message sync after it then fetches.
        Wait(play, TournamentSync.SyncTournaments());
        play.Ask(static done => _ = new ServerBase.MessagesSync(_ => done(), afterTime: -1, sendProfiles: false));
        return [.. Game.Me!.getRowSet("messages").Where(static message => message.getString("body") == "370001")];
    }

    /// <summary>What the ranking shows beside the player's team.</summary>
    static Promise PrizeOfMine(Play play)
    {
        // The promise is read from the row of the player's team while the window still exists, and
        // is checked only after the week has been paid.
        ModalTeamsLeaderboards.Make();
        play.Host.Run(3);
        MonoModal window = MonoModal.OpenModals[^1];
        SceneObject mine = window.Object.GetAllBelow<VuzavoviTeamsLeaderboard>().First(static row => row.state is RankRow.StateMine).Object;
        Promise prize = Promise.Of(mine);
        window.Object.Destroy();
        return prize;
    }

    /// <summary>The item of the day.</summary>
    /// <returns>The points that the team gets for it.</returns>
    static int Reveal(Play play)
    {
        // Only the difference is returned, so points from earlier reveals don't disturb the
        // result.
        int before = Game.Me!.alliance!.teamPoints;
        // The start belongs to an item's time and the end doesn't, so at the moment of change just
        // the new item fits. Its type is also the key of the exchange node to claim.
        int day = Game.Me.getRowSet("teams_collection_items")
            .First(static item => item.getInt("start_time") <= ServerTime.Now && ServerTime.Now < item.getInt("end_time")).getInt("type");
        play.Ask(done => Exchanges.Get(Constants.ExchangeIds.TeamsCollectionItems).getNode(day)!.claim(null, _ => done()));
        return Game.Me.alliance.teamPoints - before;
    }

    /// <summary>
    /// Compares two separate games, one with the current booster and one with the next. Dividing by
    /// the current factor gives the bare points: 300 points at 1.5 are 200, and an announced 2x
    /// must bring 400. The tolerance of 1 allows for points being whole numbers.
    /// </summary>
    [Fact]
    public void With_the_next_booster_a_reveal_brings_as_many_times_more_as_was_said()
    {
        int before = Points(isBoosted: false, out double factor, out double said);
        Assert.Equal(before / factor * said, Points(isBoosted: true, out _, out _), 1.0);

        static int Points(bool isBoosted, out double factor, out double said)
        {
            using var play = new Play(Give.Allow());
            play.MakeLayers();
            TeamStops.Join(play);
            Wait(play, LiveOpsSync.syncAll());
            Scene.Add("context").Add<AllianceSync>();
            ModalTeams.Make();
            play.Host.Run(4);
            // The label reads like "2x", so the trailing x is cut off before parsing. This happens
            // before the upgrade, while the window still announces the next booster.
            said = double.Parse(MonoModal.OpenModals[0].Object.Find("panel/paper/left/StateTeams/goal/next/boost")!.Get<Text>()!.Value.TrimEnd('x'), Localizations2.Numbers);
            MonoModal.CloseAll();
            TypeRow next = TypeSelect.Select("teams_boosters", Game.Me!.alliance!.booster!.id + 1)!;
            factor = Game.Me.alliance.booster.getFloat("boost");
            if (isBoosted)
            {
                // Meets the condition of the next booster exactly. With a member_count of 3 and
                // five members, indexes 0 to 2 get the full action_count and the other two get 0.
                foreach ((int i, VexmorRow member) in Game.Me.alliance.getRowSet("members").ToArray().Index())
                    Give.Cell(play, "members", member.rowKey(), next.getString("boost_action"), i < next.getInt("member_count") ? next.getInt("action_count") : 0, isOfTeam: true);
                play.Ask(static done => _ = new Server.TeamsBoosterUpgrade(after: _ => done()));
            }
            TeamStops.Stock(play);
            int points = Reveal(play);
            if (isBoosted)
            {
                // Marks the booster before the new one as the last seen, so that the window has an
                // upgrade to celebrate.
                Give.Cell(play, "personal", "", "last_teams_booster_seen", next.id - 1);
                ModalTeams.Make();
                SharedTeamsBooster celebration = MonoModal.OpenModals[0].Object.GetBelow<SharedTeamsBooster>(inactiveToo: true)!;
                play.Host.Until(() => celebration.state?.GetType().Name == "StateUpgrading");
                play.Host.Run(0.3f);
                play.Ask(static done => _ = new ServerBase.AlliancesLeave(_ => done())); // in the middle of it
                play.Host.Run(3);
            }
            return points;
        }
    }

    /// <summary>
    /// Follows one week from the first reveal to the payout. Letters are fetched twice and the
    /// attachment is opened twice, to show that neither repeats the prize.
    /// </summary>
    [Fact]
    public void What_a_team_reveals_counts_until_Sunday_and_then_is_paid_once()
    {
        using var play = new Play(Give.Allow());
        play.MakeLayers();
        TeamStops.Join(play);
        Wait(play, LiveOpsSync.syncAll());
        Wait(play, TournamentSync.SyncTournaments());
        int before = Week(play).Single(static team => team.isMe).score;
        TeamStops.Stock(play);
        Reveal(play);
        List<TournamentLeaderInfo> now = Week(play);
        Assert.True(now.Single(static team => team.isMe).score > before);
        Assert.Equal(Game.Me!.alliance!.teamPoints, now.Single(static team => team.isMe).score);
        Assert.Equal(now.Select(static team => team.score).OrderDescending(), now.Select(static team => team.score));
        Assert.Empty(Letters(play));
        int weeks = Won(play, 1);
        Assert.True(weeks > 0);
        // For every trophy 1 there are ten of trophy 4: 12 settled weeks make 120.
        Assert.Equal(weeks * 10, Won(play, 4));

        TournamentSync.Tournament week = TournamentSync.FindCurrentTournamentByType(Weekly)!;
        // Stops ten seconds before the end. With the end at 1000 and the time at 400 it moves on
        // by 590, which leaves room for the requests that still belong to this week.
        play.Time.Advance(TimeSpan.FromSeconds(week.endTime - ServerTime.Now - 10));
        now = Week(play);
        // The second place, whose prize is no other's.
        play.Ask(done => _ = new GivePoints.Sent(int.Parse(Game.Me.alliance.id), week.id, now[0].score - 1, ServerTime.Now, _ => done()));
        // Must be read before the week ends, as the ranking shows the new week afterwards.
        Promise prize = PrizeOfMine(play);
        now = Week(play);
        Assert.True(now[1].isMe);
        int league = League(now[0].objectId);
        play.Time.Advance(TimeSpan.FromDays(3)); // nobody comes on Monday
        VexmorRow letter = Assert.Single(Letters(play));
        Assert.Single(Letters(play));
        Assert.Equal(weeks + 1, Won(play, 1));
        // Both teams rise by one league, up to 3: from 1 to 2, but from 3 to 3. The leader's old
        // league serves for both.
        Assert.All(now.Take(2), team => Assert.Equal(Math.Min(3, league + 1), League(team.objectId)));
        int id = letter.getInt("id");
        for (int i = 0; i < 2; i++)
            play.Ask(done => _ = new ServerBase.MessagesOpenAttachment(id, _ => done()));
        prize.AssertKept();
        // An exception that was only logged would leave the checks above green.
        Assert.DoesNotContain(play.Lines, static line => line.Contains("Exception"));
    }

    /// <summary>
    /// The weeks that were missed bring nothing: 200 days later there is one letter, for the one
    /// week in which the team had scored.
    /// </summary>
    [Fact]
    public void Who_comes_back_after_half_a_year_finds_their_share()
    {
        using var play = new Play(Give.Allow());
        play.MakeLayers();
        TeamStops.Join(play);
        Wait(play, LiveOpsSync.syncAll());
        Wait(play, TournamentSync.SyncTournaments());
        TeamStops.Stock(play);
        Reveal(play);
        int week = TournamentSync.FindCurrentTournamentByType(Weekly)!.id;
        play.Ask(done => _ = new GivePoints.Sent(int.Parse(Game.Me!.alliance!.id), week, 900_000, ServerTime.Now, _ => done()));
        play.Time.Advance(TimeSpan.FromDays(200));
        Assert.Single(Letters(play));
    }

    /// <summary>Gives a team so many points, at that time.</summary>
    sealed class GivePoints : GameServer.Command
    {
        /// <summary>
        /// Runs on the server. It sets the amount instead of adding to it, so a second call for the
        /// same team replaces the first.
        /// </summary>
        protected override void Run()
        {
            GameServer.GameObject team = Get("alliance", Text("team"));
            team["currencies"][35]["amount"] = Int("points");
            team["tournament_joins"][Int("week")]["score_time"] = Int("time");
            team["life"][""]["week"] = Int("week");
        }

        /// <summary>
        /// The game's side of the command. The name and the four keys must match the outer class
        /// and what its Run reads.
        /// </summary>
        public sealed class Sent(int team, int week, int points, int time, Action<ServerRequest> after)
            : ServerBase.ServerCommand("GivePoints", null, after, ("team", team), ("week", week), ("points", points), ("time", time));
    }

    /// <summary>
    /// Each of the two teams gets its turn to be first, so that neither its id nor the order of
    /// writing can decide the result. At time 1000 the scores date from 940 and 970, and 940 must
    /// lead.
    /// </summary>
    [Fact]
    public void Of_two_teams_that_are_level_the_first_to_get_there_is_ahead()
    {
        using var play = new Play(Give.Allow());
        play.MakeLayers();
        TeamStops.Join(play);
        Wait(play, TournamentSync.SyncTournaments());
        int id = TournamentSync.FindCurrentTournamentByType(Weekly)!.id;
        int[] teams = [.. Week(play).Take(2).Select(static team => team.objectId)];
        foreach (int first in teams)
        {
            foreach (int team in teams)
                play.Ask(done => _ = new GivePoints.Sent(team, id, 900_000, ServerTime.Now - (team == first ? 60 : 30), _ => done()));
            Assert.Equal(first, Week(play)[0].objectId);
        }
    }

    /// <summary>
    /// Looks at ten weeks shortly before their ends and wants at least three different winners and
    /// three different places for the player's team.
    /// </summary>
    [Fact]
    public void No_team_always_has_the_same_place()
    {
        using var play = new Play(Give.Allow());
        play.MakeLayers();
        TeamStops.Join(play);
        HashSet<int> winners = [], places = [];
        for (int week = 0; week < 10; week++)
        {
            Wait(play, TournamentSync.SyncTournaments());
            play.Time.Advance(TimeSpan.FromSeconds(TournamentSync.FindCurrentTournamentByType(Weekly)!.endTime - ServerTime.Now - 10));
            List<TournamentLeaderInfo> now = Week(play);
            winners.Add(now[0].objectId);
            places.Add(now.FindIndex(static team => team.isMe));
            // Only ten seconds of the week are left, so a day leads into the next one, which the
            // sync at the top of the loop then finds.
            play.Time.Advance(TimeSpan.FromDays(1));
        }
        Assert.True(winners.Count > 2 && places.Count > 2, $"{winners.Count} winners, {places.Count} places");
    }

    /// <summary>
    /// A second player without a game, only a connection, whose request settles the week.
    /// </summary>
    static async Task SomebodyLooks()
    {
        using Wire wire = new(Config.Server!);
        await wire.SignIn();
        await wire.Send("TournamentsSync");
    }

    /// <summary>Whoever asks first settles the week for everybody, and the games of the others hear of it.</summary>
    [Fact]
    public void The_end_of_a_week_is_told_to_all_who_are_in_a_team()
    {
        using var play = new Play(Give.Allow());
        play.MakeLayers();
        TeamStops.Join(play);
        Wait(play, TournamentSync.SyncTournaments());
        SocketManager.StartSingleton();
        // The game must be in its team's room before the week ends, or it couldn't hear the news
        // there.
        play.Await(static () => SocketManager.ChatRooms.Values.Any(static room => room.name.StartsWith("team/")));
        play.Time.Advance(TimeSpan.FromDays(7));
        // The sync at the start was posted as well and would spoil the count. Two are expected
        // from here on: the stranger's, and the one this game sends when it hears of the end.
        play.Posts.Clear();
        Task.Run(SomebodyLooks, TestContext.Current.CancellationToken);
        play.Await(() => play.Posts.Count(static post => post == "TournamentsSync") == 2);
    }
}
