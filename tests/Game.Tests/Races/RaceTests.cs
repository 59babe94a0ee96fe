/*
 * Plays the race event from its start to the paying of prizes, against the game's server and with
 * the clock moved by hand. The constructor goes to a day of a race and begins the event, so each
 * test finds it running. Tests join by taps or by RaceStops.Join, let the race begin by moving the
 * clock, and score by Round or by writing rows. Then they read standings, tickets or the window.
 * Skelpin tells of the race the player is in now, so its id has to be kept before a claim or a
 * departure sets it to 0.
 */
namespace GameTests;

public sealed class RaceTests : IDisposable
{
    /// <summary>
    /// Cheddar is a type, looked up by FindCurrentTournamentByType. AllTime is the id of one
    /// standing, for Score and Standing. They can't stand in for each other.
    /// </summary>
    const int Day = 86400, Cheddar = 7, AllTime = 617;

    /// <summary>
    /// xUnit makes a new object of this class for each case, so each has its own game and clock,
    /// and Dispose ends it.
    /// </summary>
    readonly Play play = new(Give.Allow());

    public RaceTests()
    {
        play.MakeLayers();
        Give.Cell(play, "payouts_milestones", 1, "claims", 12);
        play.Time.Advance(TimeSpan.FromDays(4)); // to the Friday of a race
        // The event's id has a number in it that goes up every 14 days by whole division: days 22
        // to 35 give (22 - 8) / 14 = 1, and day 36 gives 2. Tests that want the next event
        // therefore move the clock by 14 days first and then call this again.
        Begin();
    }

    /// <summary>One every second week.</summary>
    void Begin() => Assert.Equal(ReplyCode.Success, Code(static reply => new Server.SkelpinStart(701 * 100_000 + (ServerTime.Now / Day - 8) / 14, after: reply)));

    public void Dispose() => play.Dispose();

    static VexmorRow Race => Skelpin.SkelpinRow!;

    /// <summary>
    /// The host has to go on running for the task to get anywhere, so it is not simply waited for.
    /// GetResult throws the task's own exception, not one wrapped in an AggregateException.
    /// </summary>
    T Await<T>(Task<T> task)
    {
        play.Host.Until(() => task.IsCompleted);
        return task.GetAwaiter().GetResult();
    }

    /// <summary>
    /// The sender must hand the given callback to its command. Ask waits until that callback has
    /// noted the code and called done.
    /// </summary>
    int Code(Func<Action<ServerRequest>, ServerBase.ServerCommand> send)
    {
        int code = 0;
        play.Ask(done => _ = send(reply => { code = reply.code; done(); }));
        return code;
    }

    /// <summary>
    /// Looked up at each use, and only if it lies on top: a message or a prize over the race window
    /// fails the test here.
    /// </summary>
    static ModalSkelpin Window => Assert.IsType<ModalSkelpin>(MonoModal.OpenModals[^1]);

    SceneObject Part(string path) => Window.Object.Find($"panel/paper/{path}")!;

    /// <summary>
    /// Without any balls it only confirms those that are chosen already.
    /// </summary>
    void Choose(params int[] balls)
    {
        foreach (int ball in balls)
            TapBall(ball);
        play.Host.Tap(Part("StateRatSelection/go"));
        play.Host.Run(3);
    }

    /// <summary>
    /// Balls are numbered from 1, the children from 0.
    /// </summary>
    void TapBall(int ball) => play.Host.Tap(Part("StateRatSelection/balls").Children[ball - 1]);

    /// <summary>With three bingos and a lucky ball or more.</summary>
    /// <param name="worth">What the room says of each bingo.</param>
    void Round(int lucky = 1, int worth = 20, int room = 1)
    {
        // Set anew for each round, so what earlier rounds have cost can't keep this one from
        // beginning.
        Give.Cell(play, "currencies", 1, "amount", 10_000);
        play.Ask(done => _ = new Server.BingoGameBegin(2, room, 2, _ => BingoGameInfo.cachePlayerBalance(), _ => done()));
        // The time passes between begin and end of the round, so a race that was about to start
        // can start while the round is on.
        play.Time.Advance(TimeSpan.FromMinutes(3));
        play.Host.Run(1);
        // Asked while the round is still open, as a player in the room would see it. It is 0 for
        // rounds that don't count for a race.
        Assert.Equal(worth, Skelpin.WorthOfBingo(RoundBoost.ForRace(RuleWorld.Instance, TypeSelect.Select("bingo_rooms", room)!, 2)));
        play.Ask(done => _ = new Server.BingoGameEnd(2, 1, [new() { ["bingos"] = 0, ["skelpin_bonus"] = lucky, ["items"] = new Map() }],
            9, 0, false, false, false, false, 0, 0, 0, 0, 0, 0, 1, 0, after: _ => done()));
    }

    /// <summary>
    /// Syncs first, since the score is read from the client's copy. The player must have joined
    /// that tournament, or there is no join to read.
    /// </summary>
    int Score(int id)
    {
        Task sync = TournamentSync.SyncTournaments();
        play.Host.Until(() => sync.IsCompleted);
        return (int)TournamentSync.FindCurrentTournamentWithId(id)!.join!.score;
    }

    /// <param name="quits">While the prize is shown, and comes back.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_racer_runs_by_what_was_played_and_its_place_is_paid_once(bool quits)
    {
        Assert.True(Skelpin.hasNotSeenLaunchIntro);
        ModalSkelpin.Make();
        play.Host.Run(3);
        Assert.False(Skelpin.hasNotSeenLaunchIntro);
        VuzavoviSkelpinCup[] cups = [.. Part("StateCupSelection/cups").Children.Select(static cup => cup.Get<VuzavoviSkelpinCup>()!)];
        Assert.Equal(["StateStartingSoon", "StateLocked", "StateLocked"], cups.Select(static cup => cup.state!.GetType().Name));
        // What the cup promises is kept here, to be compared with what is handed out at the end.
        Dictionary<(string, string), int> prize = Promise.Things(cups[0].Object.Find("prize")!);
        play.Host.Tap(cups[0].Object.Find("StateStartingSoon/join")!);
        play.Host.Run(2);
        // The text says how many balls are still to be chosen, so it is read before each tap: 3,
        // 2, 1.
        foreach ((int ball, int missing) in (ReadOnlySpan<(int, int)>)[(5, 3), (17, 2), (63, 1)])
        {
            Assert.Equal(missing, Promise.NumberAt(Part("StateRatSelection/text")));
            TapBall(ball);
        }
        TapBall(70); // a fourth one is for those with a pass, which is offered
        Assert.Equal("modal_shop_bingo_pass", MonoModal.OpenModals[^1].type!.getString("key"));
        Assert.IsAssignableFrom<MonoModalAnimated>(MonoModal.OpenModals[^1]).closeNoAnimation();
        play.Host.Run(1);
        Choose();
        Round(worth: 0);
        Assert.Equal(0, Score(Skelpin.ActiveTournamentId)); // it had not begun
        play.Host.Run(3);
        Assert.False(Part("StateRaceProgress/queue").Active);
        Assert.True(Skelpin.checkActiveSkelpinEvent() && Skelpin.checkBonusBalls(17) && !Skelpin.checkBonusBalls(70));
        int id = Skelpin.ActiveTournamentId;
        Assert.Equal(0, Score(id));
        // In a running race there is neither a prize to claim nor a way out. The server must
        // refuse both by itself, as no button is tapped here.
        Assert.NotEqual(ReplyCode.Success, Code(reply => new Server.SkelpinRewardClaim(1, after: reply)));
        Assert.NotEqual(ReplyCode.Success, Code(reply => new Server.SkelpinRemoveFromCup(after: reply)));

        // Far more lucky balls are reported than two cards can have. The server counts six of them
        // at 10 each.
        Round(lucky: 1000);
        Assert.Equal(60, Score(id)); // two cards with three numbers each are all there can be
        Assert.True(Skelpin.canShowSkelpinProgress);
        // One lucky ball brings 10 and would lead to 159, but the finish is at 150.
        Give.Cell(play, "tournament_joins", id, "score", 149);
        Round();
        Assert.Equal(150, Score(id)); // nobody runs on behind the finish
        Give.Cell(play, "tournament_joins", id, "score_time", 1); // before all others
        Assert.Equal(61, Score(AllTime)); // with the round that let them in
        foreach (string column in (ReadOnlySpan<string>)["last_bingo_boost_played", "bingo_boost_played_before"])
            Give.Cell(play, "personal", "", column, 5); // the next finishes are farther
        // The window is made anew, so that it shows the race with its end as to somebody who comes
        // back.
        Window.closeNoAnimation();
        ModalSkelpin.Make();
        play.Host.Run(6);
        play.Host.Tap(Part("StateRaceProgress/result/claim"));
        play.Host.Until(static () => MonoModal.OpenModals[^1] is ModalItemsReceived);
        play.Host.Run(2);
        Assert.Equal(prize, Promise.Things(MonoModal.OpenModals[^1].Object));
        // Both ways must lead to the same end: no active race, the first cup completed, the next
        // one open, and nothing left to claim a second time.
        if (quits)
        {
            // Destroying a window changes the list of open ones, so the loop goes over a copy.
            foreach (MonoModal window in MonoModal.OpenModals.ToArray())
                window.Object.Destroy();
            play.Host.Run(1);
            ModalSkelpin.Make();
        }
        else
            play.Take();
        play.Host.Run(2);
        Assert.Equal(0, Skelpin.ActiveTournamentId);
        Assert.Equal(["StateCompleted", "StateStartingSoon"], Part("StateCupSelection/cups").Children.Take(2)
            .Select(static cup => cup.Get<VuzavoviSkelpinCup>()!.state!.GetType().Name));
        // The cup that was won keeps its finish of 150. The next one is measured by the rooms
        // played since, 5 times 300.
        Assert.Equal([150, 5 * 300], Part("StateCupSelection/cups").Children.Take(2).Select(static cup => Promise.NumberAt(cup.Find("target")!)));
        Assert.NotEqual(ReplyCode.Success, Code(reply => new Server.SkelpinRewardClaim(1, after: reply)));
        Assert.False(Skelpin.canShowSkelpinProgress);
    }

    /// <summary>It is as far as the page says before, takes as many rounds wherever the player has been, and no fewer in a better room.</summary>
    /// <param name="rooms">Where they have played.</param>
    /// <param name="boost">By which their race is measured.</param>
    [Theory]
    [InlineData(new[] { 1, 1, 6 }, 1)]
    [InlineData(new[] { 6, 6, 1 }, 1)]
    [InlineData(new[] { 1, 6, 5 }, 5)]
    public void The_finish_and_what_leads_there_belong_together(int[] rooms, int boost)
    {
        const int best = 6;
        Give.Cell(play, "payouts_milestones", 1, "claims", 18);
        // The bingos are worth nothing yet, as no race is joined. The rounds only leave a trace of
        // where the player has been.
        foreach (int room in rooms)
            Round(worth: 0, room: room);
        ModalSkelpin.Make();
        play.Host.Run(3);
        int finish = Promise.NumberAt(Part("StateCupSelection/cups").Children[0].Find("target")!);
        // In each case the boost is the lower of the last two rooms: 1 and 6 give 1, 6 and 1 give
        // 1, 6 and 5 give 5. A single visit to a better room does not move the finish.
        Assert.Equal(150 * boost, finish);
        Window.closeNoAnimation();
        RaceStops.Join(play);
        Assert.Equal(finish, Skelpin.Cup!.getInt("max_score"));
        play.Time.Advance(TimeSpan.FromMinutes(3));
        // The round is played in room 6 but pays by the boost of the race. At boost 1 a lucky ball
        // brings 10 of 150, at boost 5 it brings 50 of 750: fifteen of them either way.
        Round(worth: 20 * boost, room: best);
        Assert.Equal(10 * boost, Score(Skelpin.ActiveTournamentId));
    }

    /// <summary>During the race, and when the player has gone on from it.</summary>
    [Fact]
    public void Whom_the_player_has_raced_against_is_among_the_best_of_all_time()
    {
        RaceStops.Join(play);
        PlayEachDay(Skelpin.ActiveTournamentId);
        play.Time.Advance(TimeSpan.FromDays(2));
        // Kept from the middle of the race, so that the list of the best is later held against the
        // same people and scores, even when the race is left.
        TournamentLeaderInfo[] rivals = [.. Standing(Skelpin.ActiveTournamentId).leaders.Where(static one => !one.isMe)];
        Assert.Contains(rivals, static one => one.score == 150);
        AssertThere();
        play.Time.Advance(TimeSpan.FromDays(2));
        // The server lets the player go now that the race is over, which it refuses while one is
        // running.
        Assert.Equal(ReplyCode.Success, Code(static reply => new Server.SkelpinRemoveFromCup(after: reply)));
        // Another measure for the player's next races must not shrink or drop those they have
        // already met.
        RaceStops.MeasureBy(play, 6);
        AssertThere();

        void AssertThere()
        {
            IReadOnlyList<TournamentLeaderInfo> best = Standing(AllTime).leaders;
            // First throws if a rival is missing. Their best may be higher than what they had in
            // this race, but not lower.
            Assert.All(rivals, rival => Assert.InRange(best.First(one => Equals(one.objectId, rival.objectId)).score, rival.score, int.MaxValue));
        }
    }

    /// <summary>
    /// Asks the server each time, so it sees scores as they are at this moment without a sync
    /// before it.
    /// </summary>
    TournamentInfoData Standing(int id)
    {
        TournamentInfoData? shown = null;
        play.Ask(done => _ = new ServerBase.TournamentsInfo(id, 0, false, false, reply => { shown = TournamentInfoData.Make(reply.parsed!); done(); }));
        return shown!;
    }

    [Fact]
    public void Who_leaves_the_queue_has_their_ticket_back_until_the_race_begins()
    {
        ModalSkelpin.Make();
        play.Host.Run(3);
        Assert.Equal(2, Tickets);
        play.Host.Tap(Part("StateCupSelection/cups").Children[0].Find("StateStartingSoon/join")!);
        play.Host.Run(2);
        Choose(5, 17, 63);
        Assert.Equal(1, Tickets);
        play.Host.Tap(Part("StateRaceProgress/queue/leave"));
        play.Take();
        play.Host.Run(2);
        Assert.Equal(2, Tickets);
        Assert.Equal(0, Skelpin.ActiveTournamentId);
        play.Host.Tap(Part("StateCupSelection/cups").Children[0].Find("StateStartingSoon/join")!);
        play.Host.Run(2);
        Choose(); // they are the same as before
        // In the queue the lanes hold fewer racers than in the race. Only the comparison matters,
        // so their number is not fixed here.
        int alone = Part("StateRaceProgress/lanes").Children.Count;
        play.Time.Advance(TimeSpan.FromMinutes(3));
        play.Host.Run(3);
        Assert.True(Part("StateRaceProgress/lanes").Children.Count > alone);
        // Once the race has begun the ticket is spent: the refund is refused and the count stays
        // at 1.
        Assert.NotEqual(ReplyCode.Success, Code(static reply => new Server.SkelpinGetRefund(1, after: reply)));
        Assert.Equal(1, Tickets);
        Assert.True(Part("StateRaceProgress/play").Active);
        // Coming back to the cups must show the race that is going on, not the choice of cups.
        foreach ((string tab, string side) in new[] { ("final", "StateGrandBrix"), ("cups", "StateRaceProgress") })
        {
            play.Host.Tap(Part($"sides/tabs/{tab}"));
            play.Host.Run(3);
            Assert.True(Part(side).IsLive);
        }
        // Goes to the very second of the end, which must already count as over.
        play.Time.Advance(TimeSpan.FromSeconds(Race.getInt("active_tournament_end") - ServerTime.Now));
        play.Host.Run(2);
        // This player never came to the finish, so there is a button to go on.
        Assert.True(Part("StateRaceProgress/result/continue").IsLive && !Part("StateRaceProgress/play").Active);
    }

    [Fact]
    public void Who_has_won_all_cups_races_in_the_grand_final_and_for_the_prizes_on_its_way()
    {
        play.Time.Advance(TimeSpan.FromDays(1.5)); // to the time when it is open
        foreach (int cup in (ReadOnlySpan<int>)[1, 2, 3])
            Give.Cell(play, "skelpin", 1, $"cup_{cup}", 1);
        ModalSkelpin.Make();
        play.Host.Run(3);
        Assert.All(Part("StateGrandBrix/way/cups").Children, static cup => Assert.True(cup.Find("done")!.Active));
        VuzavoviSkelpinCup final = Part("StateGrandBrix/cup").Children[0].Get<VuzavoviSkelpinCup>()!;
        // The final can be joined only shortly before a start, so the clock goes on by minutes
        // until one is near. After ten the test fails and does not loop for ever.
        for (int minute = 0; final.state!.GetType().Name != "StateStartingSoon"; minute++)
        {
            Assert.True(minute < 10, "it can't be joined");
            play.Time.Advance(TimeSpan.FromMinutes(1));
            play.Host.Run(1);
        }
        int third = Promise.NumberAt(Part("StateGrandBrix/prizes/track").Children[2].Find("target")!);
        play.Host.Tap(final.Object.Find("StateStartingSoon/join")!);
        play.Host.Run(2);
        Choose(5, 17, 63);
        Window.closeNoAnimation();
        play.Time.Advance(TimeSpan.FromMinutes(5));
        Round();
        // One short of the third prize, so exactly the first two are due and the third must stay
        // unclaimed.
        Give.Cell(play, "currencies", 60, "amount", third - 1);
        ModalSkelpin.Make();
        // Nothing is tapped for them: opening the window is enough to have these prizes handed
        // out.
        play.Host.Until(static () => MonoModal.OpenModals[^1] is ModalItemsReceived);
        play.Take();
        play.Host.Run(2);
        Assert.Equal([true, true, false], Part("StateRaceProgress/milestones").Children.Select(static prize => prize.Find("claimed")!.Active));
    }

    [Fact]
    public void The_next_round_waits_for_the_race_at_each_quarter_of_the_way()
    {
        RaceStops.Join(play);
        play.Time.Advance(TimeSpan.FromMinutes(3));
        Step step = Ridar.Features.Of<Step>().Single(static step => step.Name == "checkSkelpinResult");
        int seen = 0;
        // With a finish at 150 the quarters end at 37.5, 75, 112.5 and 150. 70 is past the first,
        // 71 is still in the same one and must not interrupt, 120 is past the third, and 150 is
        // the finish.
        foreach ((int score, bool comes) in new[] { (70, true), (71, false), (120, true), (150, true) })
        {
            // The score stands in two places, the join row and currency 57, and both have to agree
            // for the step to judge and show it.
            Give.Cell(play, "tournament_joins", Skelpin.ActiveTournamentId, "score", score);
            Give.Cell(play, "currencies", 57, "amount", score);
            Assert.Equal(comes, Interlude.Lets(step, static () => true));
            if (!comes)
                continue;
            Task told = Interlude.Run(step);
            // Waits for the player's own lane to show a gain, since that text comes only while the
            // racer is running.
            play.Host.Until(static () => MonoModal.OpenModals is [ModalSkelpin] &&
                Window.Object.GetAllBelow<SharedSkelpinContestent>().Find(static lane => lane.isMe) is { } mine &&
                mine.Object.GetAllBelow<Text>().Exists(static text => text.Value.StartsWith('+')));
            // The gain counts from the score last shown, not from the last one given: +70, then
            // +50 although 71 came between, then +30.
            Assert.Contains(Window.Object.GetAllBelow<Text>(), text => text.Value == $"+{score - seen}");
            seen = score;
            play.Host.Run(4);
            Window.closeNoAnimation();
            // The step ends only when its window has closed, and the next round waits for that.
            play.Host.Until(() => told.IsCompleted);
        }
        Assert.False(Interlude.Lets(step, static () => true)); // the finish was seen, and its prize left
        // After further play the step comes once more to remind of the prize. One more game later
        // it has to keep quiet.
        Give.Cell(play, "stats", "games_completed", "c", 5);
        Assert.True(Interlude.Lets(step, static () => true));
        _ = Interlude.Run(step);
        play.Host.Run(4);
        Window.closeNoAnimation();
        play.Host.Run(1);
        Give.Cell(play, "stats", "games_completed", "c", 6);
        Assert.False(Interlude.Lets(step, static () => true)); // they know
        play.Time.Advance(TimeSpan.FromDays(14));
        Begin();
        Assert.True(Interlude.Lets(step, static () => true)); // that its time is over is news, and opens the window in which the next one is
        Assert.Equal((true, false), (Skelpin.hasNotSeenLaunchIntro, Ridar.Features.Of<Step>().Single(static step => step.Name == "checkSkelpinLaunch").IsDue));
    }

    /// <summary>The round's answer says so before anybody looks at the race.</summary>
    [Fact]
    public void The_icon_says_that_the_racer_is_at_the_finish()
    {
        RaceStops.Join(play);
        play.Time.Advance(TimeSpan.FromMinutes(3));
        int finish = Skelpin.Cup!.getInt("max_score");
        foreach ((int score, bool isThere) in new[] { (finish - 1, false), (finish, true) })
        {
            // Only currency 57 is written and the join row is left behind, so the icon must go by
            // the currency. One below the finish it has to be silent.
            Give.Cell(play, "currencies", 57, "amount", score);
            SharedSkelpinLobbyIcon icon = Template.Create("races/SharedSkelpinLobbyIcon", CanvasManager.GetLayer(CanvasManager.Layer.UI)).Get<SharedSkelpinLobbyIcon>()!;
            play.Host.Run(1);
            Assert.Equal(isThere, icon.alert!.IsLive);
            icon.Object.Destroy();
        }
    }

    /// <summary>
    /// With equal scores the earlier time decides: a score time one below the leader's puts the
    /// player first, one above does not.
    /// </summary>
    [Theory]
    [InlineData(-1, true)]
    [InlineData(1, false)]
    public void Of_two_at_the_finish_the_first_to_get_there_is_ahead(int later, bool ahead)
    {
        Task sync = TournamentSync.SyncTournaments();
        play.Host.Until(() => sync.IsCompleted);
        Assert.True(Await(TournamentSync.FindCurrentTournamentByType(Cheddar)!.joinTournament()));
        int id = Skelpin.ActiveTournamentId;
        // By then the leader has a score and a time of their own that the player's can be set
        // against.
        play.Time.Advance(TimeSpan.FromDays(2));
        TournamentLeaderInfo first = Standing(id).leaders[0];
        // The very score of the leader, so that nothing but the time can decide.
        Give.Cell(play, "tournament_joins", id, "score", first.score);
        Give.Cell(play, "tournament_joins", id, "score_time", first.scoreTime + later);
        Assert.Equal(ahead, Standing(id).me!.absoluteRank == 1);
    }

    /// <summary>For who plays six rounds a day with four cards, and comes to the first finish in two. In better rooms that is farther.</summary>
    [Fact]
    public void Races_are_won_and_lost()
    {
        const int roundTime = 195, room = 4;
        HashSet<int> places = [];
        RaceStops.MeasureBy(play, room);
        for (int race = 0; race < 20; race++)
        {
            RaceStops.Join(play);
            (int id, int finish) = (Skelpin.ActiveTournamentId, Skelpin.Cup!.getInt("max_score"));
            Assert.Equal(150 * room, finish);
            PlayEachDay(id);
            // Even races note 0 and odd ones the finish of 600, so both kinds of row are tried
            // within the twenty.
            Give.Cell(play, "tournament_joins", id, "finish", race % 2 * finish); // older games have noted none
            // The player gets to the finish two rounds after the start, 390 seconds. The standing
            // has to be read at this moment, before the others have had more time.
            play.Time.Advance(TimeSpan.FromSeconds(Race.getInt("active_tournament_start") + 2 * roundTime - ServerTime.Now));
            Give.Cell(play, "tournament_joins", id, "score", finish);
            Give.Cell(play, "tournament_joins", id, "score_time", ServerTime.Now);
            places.Add(Standing(id).me!.absoluteRank);
            // The claim must succeed from whatever place, and it frees the player to join the next
            // event.
            Assert.Equal(ReplyCode.Success, Code(static reply => new Server.SkelpinRewardClaim(1, after: reply)));
            play.Time.Advance(TimeSpan.FromDays(14));
            Begin();
        }
        // Twenty races must end in three different places at least, so the outcome is not the same
        // over and over. With two rounds to the finish the sixth place must not come up.
        Assert.True(places.Count >= 3, string.Join(" ", places));
        Assert.DoesNotContain(6, places);
    }

    /// <summary>Six rounds, so that the others do, too.</summary>
    void PlayEachDay(int id)
    {
        Give.Cell(play, "tournament_joins", id, "pace", 600);
        Give.Cell(play, "tournament_joins", id, "pace_rounds", 6);
    }

    /// <summary>Free ones that nobody has used are no more for it.</summary>
    [Fact]
    public void Each_race_begins_with_two_free_tickets_beside_those_that_were_won_or_bought()
    {
        Assert.Equal(2, Tickets);
        Give.Cell(play, "currencies", Constants.Currencies.RaceTickets, "amount", 5);
        RaceStops.Join(play);
        // Joining costs one of the five, a free one: one free and three others are left. The next
        // event drops the free one and gives two, which makes 5. Those two stay unused and are
        // replaced, so it is 5 again.
        foreach (int tickets in (ReadOnlySpan<int>)[5, 5, 7])
        {
            // With no earlier event on record nothing counts as left over from it, so the two new
            // ones are added to all five: 7.
            if (tickets == 7)
                Give.Cell(play, "skelpin", 1, "start_time", 0); // it is the player's first race
            play.Time.Advance(TimeSpan.FromDays(14));
            Begin();
            Assert.Equal(tickets, Tickets);
        }
    }

    static int Tickets => Game.Me!.getRowSet("currencies").getOrCreate(62).getInt("amount");

    [Fact]
    public void Who_comes_back_after_days_sees_the_end_of_their_race_once()
    {
        RaceStops.Join(play);
        // The balls are settled with the entry, so the server refuses a second choice.
        Assert.NotEqual(ReplyCode.Success, Code(static reply => new Server.SkelpinRatNumberSelection(1, 1, "[4, 5, 6]", after: reply)));
        // Past the race and past its event too, and no new one is begun here.
        play.Time.Advance(TimeSpan.FromDays(20));
        Assert.True(Skelpin.canShowSkelpinProgress);
        ModalSkelpin.Make();
        play.Host.Run(6);
        play.Host.Tap(Part("StateRaceProgress/result/continue"));
        play.Host.Run(2);
        // With no event running there are no cups to go back to, so going on closes the window.
        // After that the result must not be offered again.
        Assert.Empty(MonoModal.OpenModals);
        Assert.False(Skelpin.canShowSkelpinProgress);
    }
}
