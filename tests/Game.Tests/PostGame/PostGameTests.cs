/*
 * Plays whole rounds against a server and compares what the results window shows with the rows of
 * the player. Start builds a game in which cards are daubed and bingos claimed automatically, and
 * brings it to the lobby. Round begins a round there and hands back the results window once the
 * round is over; from then on a test steps the frames itself and watches. The tables that a test
 * passes shape odds, rules and levels, so that the rare case it needs comes up. Several tests loop
 * until the context is no longer Bingo, which is how they know that the results are left.
 */
using static Common.Constants;

namespace GameTests;

/// <summary>Rounds that play themselves, up to what they have brought.</summary>
public sealed class PostGameTests
{
    /// <summary>Daubs and claims by itself, without waiting for balls.</summary>
    static readonly (string, string) Fast = ("new_player", """
        {"id": 900, "row_set": "personal", "key": "", "data": {"dev_auto_daub": 1, "dev_auto_bingo": 1, "dev_auto_powerup": 1, "dev_fast_mode": 1}}
        {"id": 901, "row_set": "currencies", "key": "1", "data": {"amount": 100000}}
        {"id": 902, "row_set": "ftue_vantorels", "key": "1", "data": {"claims": 1}}
        """);

    /// <summary>
    /// Null while no results window is open, also after it has closed by itself.
    /// </summary>
    static ModalPostGame? Results => MonoModal.OpenModals.OfType<ModalPostGame>().FirstOrDefault();
    /// <summary>
    /// Read from the player's rows and not from the screen, so a test can hold a counter against
    /// it.
    /// </summary>
    static int Coins => Game.Me!.getRowSet("currencies").getOrCreate(1).getInt("amount");
    static int Powerups => (int)Game.Me!.getRowSet("power_ups").sum("amount");

    internal static Play Start(Func<GameServer.ServerOptions, GameServer.ServerOptions>? change = null, params (string, string)[] tables)
    {
        // The caller's change is applied first, then the tables, with the caller's after the
        // common ones. IsDeveloper is set last, so a change can't turn it off.
        Play play = new(options => Design.With([Fast, Design.FourCards, .. tables])(change?.Invoke(options) ?? options) with { IsDeveloper = static _ => true });
        Scene.Load("Game");
        play.Host.Until(static () => BootStrap.Complete);
        Game.loadContext(Contexts.Lobby);
        return play;
    }

    /// <summary>Plays a round to its results.</summary>
    /// <param name="way">Seconds until the player is there.</param>
    internal static ModalPostGame Round(Play play, int room = 1, int cards = 4, int way = 0)
    {
        // A round is started only from a screen that is ready: some window is open, and the
        // loading curtain is gone.
        play.Host.Until(static () => MonoModal.OpenModals.Count > 0 && !SharedLoadingScreenController.hasOpenScreen);
        BingoAdditionalDaubs.Open = null;
        Helpers.StartBingoGame(BingoGameTypes.Episodic, room, cards);
        play.Host.Run(0.1f); // the server begins it
        // The clock jumps after the server has begun the round and before the player is in it.
        // With 0 it stays where it is.
        play.Time.Advance(TimeSpan.FromSeconds(way));
        // There may be no BingoState until the game has changed over, hence the question mark. The
        // next wait can rely on it, and its 300 seconds leave room for a whole round.
        play.Host.Until(static () => Context.Get<BingoState>()?.state is BingoState.StateGame);
        play.Host.Until(static () => Context.Get<BingoState>()!.state is BingoState.StatePostGame, within: 300);
        return Results!;
    }

    /// <summary>Rounds in a plain run of the tests. Ask for more after changes to the results: RIDAR_ROUNDS=2000, and RIDAR_SEED for others.</summary>
    static readonly int Rounds = int.Parse(Environment.GetEnvironmentVariable("RIDAR_ROUNDS") ?? "10"), Seed = int.Parse(Environment.GetEnvironmentVariable("RIDAR_SEED") ?? "1");

    /// <summary>
    /// Rounds with chests and ice on every card, and with whatever a streak brings: fire cards, double coins and double items. Players look at all of
    /// it, or hurry and skip at any moment; what they had and what was shown is what they have.
    /// </summary>
    /// <param name="chestsToo">The streak doubles the coins of chests, too.</param>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void What_the_results_show_adds_up(int chestsToo)
    {
        using Play play = Start(null,
            ("bingo_streaks", $$"""
                {"name": "text", "group": "int", "streak_bonuses_order": "list", "req_ml": "rule"}
                {"id": 1, "name": "Streak", "group": 1, "req_ml": [],
                "streak_bonuses_order": [{{StreakBonuses.DoubleCoins}}, {{StreakBonuses.FireCard}}, {{StreakBonuses.DoubleItems}}]}
                """),
            ("new_player", """
                {"id": 990, "row_set": "bingo_streaks", "key": "5", "data": {"type": 1, "start_time": 1, "end_time": 2000000000, "launch_seen": 1}}
                {"id": 991, "row_set": "iaps", "key": "1", "data": {"buys": 2, "uses": 2}}
                """),
            ("settings", $$"""{"id": 990, "name": "streak_doubler_include_items", "value": {{chestsToo}}}"""),
            ("bingo_room_odds", """
                {"like": 1, "id": 90, "bingos": [20, 40, 30, 10],
                "items": {"1": {"amount": 1, "forced": 1}, "17": {"amount": 2}, "39": {"amount": 1, "forced": 1}}}
                """),
            ("bingo_rooms", """{"like": 1, "id": 90, "bingo_room_odds": 90}"""));
        // With the same seed the card counts and the moments of the taps repeat, so a round that
        // failed can be played again.
        var chance = new Random(Seed);
        int looked = 0, doubled = 0, levels = 0;
        double fromChests = 0;
        for (int i = 0; i < Rounds; i++)
        {
            ModalPostGame results = Round(play, 90, 1 + chance.Next(4));
            fromChests += Context.Get<BingoGameInfo>()!.doubledItems.target();
            // Balances are noted before the results add to them. Even rounds get no taps and odd
            // ones get one or two, as Next(2) gives 0 or 1.
            int coins = results.playerBalance.tokenBalance, powerups = results.playerBalance.powerupBalance, taps = i % 2 == 0 ? 0 : 1 + chance.Next(2);
            bool hurries = taps > 0;
            Text title = results.Object.Find("main/board/ribbon/label")!.Get<Text>()!;
            // The title's first text is kept as a mark: as long as it stands there, the totals are
            // still being gathered.
            string unset = title.Value;
            (double Coins, double Powerups) shown = default, paid = default;
            double purse = 0;
            // Steps of 0.1 s count 120 seconds down, about 1200 frames, before the test gives up
            // on results that don't end.
            for (float left = 120; Game.CurrentContext == Contexts.Bingo; left -= 0.1f)
            {
                Assert.True(left > 0, $"round {i}: the results don't end: {string.Join(", ", MonoModal.OpenModals)}");
                play.Host.Step(0.1f);
                if (MonoModal.OpenModals is [.., ModalItemsReceived more])
                    more.processBackInput(); // a reward that comes after the results
                // Once the window has closed, purse keeps the last value that was shown, which is
                // the one compared below.
                if (!Exists(results))
                    continue;
                purse = results.purse.getDisplayedValue();
                // Overwritten at each step until the title changes, so the last state before that
                // remains. Paid is what the rows gained less the prize with its own window: from
                // 1000 coins to 1300, with 50 of them apart, makes 250.
                if (title.Value == unset)
                    (shown, paid) = ((results.totalTokensEarned, results.totalPowerupsEarned), (Coins - coins - Apart("currencies"), Powerups - powerups - Apart("power_ups")));
                // One step in 25 brings a tap, so on average one comes after 2.5 seconds, at
                // whatever the results are showing then. Hurries was fixed earlier and stays true
                // when the taps are used up.
                if (taps > 0 && chance.Next(25) == 0)
                {
                    taps--;
                    results.tapHurry();
                }
            }
            // The purse must end at the old coins plus what was paid, and the tweens must run at
            // normal speed again, or a hurry would carry over into the next round. The round's
            // number is in both tuples so that a failure names it.
            Assert.Equal((i, coins + paid.Coins, 1), (i, purse, Tweens.Speed));
            if (!hurries)
                Assert.Equal((i, paid), (i, shown));
            looked += hurries ? 0 : 1;
            doubled += BingoStreaks.getCurrentStreak() > 0 ? 1 : 0;
            // The level's reward is claimed between rounds. The targets are updated first, because
            // claimable is read right after.
            Ridar.PayoutsMilestones level = Ridar.PayoutsMilestones.Get(Common.Constants.PayoutsMilestones.PlayerLevel);
            level.updateMilestoneTargets();
            if (level.claimable)
                play.Ask(done => level.claim(null, _ => done()));
            levels = Game.Me!.playerLevel;
        }
        // Guards against a run that proves nothing: half the rounds were watched without taps, a
        // streak was on at least once, and the player rose above level 1.
        Assert.True(looked >= Rounds / 2 && doubled > 0 && levels > 1);
        // Chests must have brought doubled coins in some round when the setting is on, and in none
        // when it is off.
        Assert.Equal(chestsToo == 1, fromChests > 0);
    }

    /// <summary>A prize that has a window of its own behind the results.</summary>
    static double Apart(string rowSet) => Context.Get<BingoGameInfo>() is { bingoGameEndResult: { } reply } &&
        Helpers.ServerRequestPayout(reply, "progress_streak_paid") is { } prize
        ? prize.tokens.OfType<VexmorMLLeafCell>().Where(cell => cell.rowSet == rowSet && cell.rowKey is not "27").Sum(static cell => cell.target()) : 0;

    /// <summary>Three bingos on each of four cards. The server pays them card by card.</summary>
    [Fact]
    public void Each_bingo_is_honoured_with_what_it_paid()
    {
        using Play play = Start(null, ("bingo_room_odds", """{"like": 1, "id": 90, "bingos": [0, 0, 0, 100], "daubs": [15, 17]}"""),
            ("bingo_rooms", """{"like": 1, "id": 90, "bingo_room_odds": 90}"""));
        ModalPostGame results = Round(play, 90);
        BingoGameInfo round = Context.Get<BingoGameInfo>()!;
        List<VuzavoviBingoSummaryDisplay> shown = [];
        // The summaries are added some time after the window opens, so the test steps until there
        // are any.
        play.Host.Until(() => (shown = results.Object.GetAllBelow<VuzavoviBingoSummaryDisplay>()).Count > 0);
        Assert.InRange(shown.Count, 9, 12); // the last ball may come too late for some
        // The order counts too: bingos are shown in the order in which they were claimed.
        Assert.Equal(round.bingosClaimed, shown.Select(static one => one.bingo));
        // What is shown for the bingos of one card must add up to the payout of that card.
        foreach (BingoPayoutResult card in round.bingoPayouts)
            Assert.Equal(card.payout.target(), shown.Where(one => one.bingo.bingoCard.cardNum == card.cardNum).Sum(static one => one.coins));
        // The total has to be complete at the first step at which it isn't 0 any more.
        play.Host.Until(() => results.totalTokensEarned > 0);
        Assert.Equal(round.bingoPayouts.Sum(static card => card.payout.target()), results.totalTokensEarned);
    }

    /// <summary>
    /// With BingosRemaining the progress counts from zero, so 0 is the 1st and 21 the 22nd, while
    /// 11 gives 12th and not 12nd. With BallsRemaining the number is taken as it is: 42 is the 42nd
    /// ball.
    /// </summary>
    [Theory]
    [InlineData(0, BingoGameInfo.EndGameCondition.BingosRemaining, "1st")]
    [InlineData(11, BingoGameInfo.EndGameCondition.BingosRemaining, "12th")]
    [InlineData(21, BingoGameInfo.EndGameCondition.BingosRemaining, "22nd")]
    [InlineData(42, BingoGameInfo.EndGameCondition.BallsRemaining, "42nd\n Ball")]
    public void A_bingo_has_its_place(int progress, BingoGameInfo.EndGameCondition end, string place)
    {
        using HeadlessHost host = new();
        Assert.Equal(place, VuzavoviBingoSummaryDisplay.addOrdinalToNumber(progress, end));
    }

    /// <summary>Ten levels, a chest on every cell, and something that this version of the game has never heard of.</summary>
    [Fact]
    public void Whatever_a_round_brings_the_next_one_can_begin()
    {
        // One token has an unknown type, the other a known type with an unknown row set. Both are
        // put into the reply to BingoGameEnd under the items 6 and 999, so only the game meets
        // them and not the server's data.
        const string strange = """[[{"type":"hologram","target":3},{"type":"cell","rowSet":"moons","rowKey":"9","column":"amount","operator":"+=","target":3}]]""";
        using Play play = Start(options => options with
        {
            AlterReply = static (command, reply) => command == "BingoGameEnd" ? reply.Replace("\"items\":{", $"\"items\":{{\"6\":{strange},\"999\":{strange},") : reply,
        }, ("bingo_room_odds", """{"like": 1, "id": 90, "bingos": [0, 0, 0, 100], "daubs": [22, 24], "items": {"1": {"amount": 24}}}"""),
            ("bingo_room_rules", """{"like": 1, "id": 90, "ball_call_count": 75}"""),
            ("bingo_rooms", """{"like": 1, "id": 90, "bingo_room_odds": 90, "bingo_room_rules": 90}"""),
            ("player_levels", "{\"target\": \"int\", \"payout_ml\": \"rule\"}\n" + string.Join('\n', Enumerable.Range(1, 10)
                .Select(static level => $$"""{"id": {{level}}, "target": {{level * 2}}, "payout_ml": []}"""))));
        ModalPostGame results = Round(play, 90);
        // Chests on 24 cells of each of four cards make 96. The range makes sure that most of them
        // were really opened.
        Assert.InRange(Context.Get<BingoGameInfo>()!.cardItemPayoutUnmerged[1].Count, 70, 100);
        double shown = 0;
        // 120 halves of a second are the minute after which the test gives up.
        for (int half = 0; Game.CurrentContext == Contexts.Bingo; half++)
        {
            Assert.True(half < 120, "nobody looks at results for a minute");
            play.Host.Run(0.5f);
            // Keeps the last amount that the purse showed, since the window is gone by the time
            // the loop ends.
            shown = Exists(results) ? results.purse.getDisplayedValue() : shown;
        }
        Assert.Equal(Coins, shown);
    }

    /// <summary>Taps hurry Ridar, who greets them in front of the curtain, and go through it as soon as it moves aside.</summary>
    [Fact]
    public void A_second_after_the_results_the_next_cards_can_be_chosen()
    {
        using Play play = Start(null, ("new_player", Design.Row(905, "tutorials", "ftue_second_game", """{"seen": 1}""")),
            ("player_levels", "{\"target\": \"int\", \"payout_ml\": \"rule\"}\n{\"id\": 1, \"target\": 9000, \"payout_ml\": []}"));
        Round(play);
        play.Host.Until(static () => Context.Get<BingoState>()?.state is BingoState.StateAfterPostGame);
        // Five taps with 0.2 s after each fill the second in which the curtain has to be out of
        // the way.
        for (int tap = 0; tap < 5; tap++)
        {
            play.Host.Tap(Scene.Root.WorldRect.Center);
            play.Host.Run(0.2f);
        }
        SceneObject content = MonoModal.OpenModals.OfType<ModalPregame1>().Single().Object.Find("content")!;
        // The first child stands for one card, so a card count of 1 shows that the tap reached it
        // and wasn't caught by something in front.
        play.Host.Tap(content.Find("deck/cards")!.Children[0]);
        Assert.Equal(1, MonoModal.OpenModals.OfType<ModalPregame1>().Single().cardCount);
    }

    /// <summary>As behind the game of an event, which is played before them.</summary>
    [Fact]
    public void Results_that_begin_behind_another_window_come_to_their_places()
    {
        using Play play = Start();
        // Opens the shop while the results are still opening. The handler runs for the shop as
        // well, but makes nothing then, so it doesn't go round in circles. It must be added before
        // the round.
        MonoModal.OnModalOpen += static opened => _ = opened is ModalPostGame ? ModalShop.Make() : null;
        ModalPostGame results = Round(play);
        Assert.False(results.Object.IsLive);
        play.Host.Run(0.1f);
        MonoModal.CloseModalsOfType<ModalShop>();
        play.Host.Run(2);
        // World coordinates have their origin in the middle, so the screen reaches from minus half
        // its size to plus half.
        Rect screen = new(Screen.Size / -2, Screen.Size);
        Assert.All(["board", "puzzle", "level"], part => Assert.True(screen.Contains(results.Object.Find($"main/{part}")!.WorldRect.Center), part));
    }

    /// <summary>The server falls silent while the results are open. They go on, and what comes next waits for it.</summary>
    [Fact]
    public void Results_need_no_server()
    {
        using Play play = Start();
        ModalPostGame results = Round(play);
        // The server may stop only after its answer to the end of the round has arrived, because
        // the results are built from that.
        play.Host.Until(() => Context.Get<BingoGameInfo>()!.bingoGameEndResult != null);
        play.Host.Run(0.5f);
        int coins = Coins;
        play.StopServer();
        results.tapFastForwardOn(); // nobody answers to that
        play.Host.Until(() => !Exists(results), within: 120);
        // The results are closed, but the game may still be waiting for the server. Each turn
        // gives it a second and then looks for the button to try again.
        for (int waits = 0; Game.CurrentContext == Contexts.Bingo; waits++)
        {
            Assert.True(waits < 100, "there is no way on");
            play.Host.Run(1);
            if (Play.Retry is not { } retry)
                continue;
            // The server comes back only after the button has been seen, so the player really
            // meets the error, and before the tap, so that the new try finds it. It starts on its
            // old port and data.
            if (play.Server == null)
                play.StartServer();
            play.Host.Tap(retry);
        }
        // The game may have got through without the button; the request below needs a server
        // either way.
        if (play.Server == null)
            play.StartServer();
        Assert.Equal(coins, Coins);
        play.Ask(static done => _ = new ServerBase.GetMe(_ => done()));
        // The first comparison is with what the game remembers, this one with what the server has
        // kept, now that the player has been fetched again.
        Assert.Equal(coins, Coins);
    }

    /// <param name="again">How often the player has had the last step, which comes again and again.</param>
    [Theory]
    [InlineData(0)]
    [InlineData(19)]
    public void Points_for_the_season_are_shown_also_where_they_reach_no_level(int again)
    {
        using Play play = Start(Give.Allow(), ("bingo_room_odds", """{"like": 1, "id": 90, "bingos": [0, 100], "items": {}}"""),
            ("bingo_rooms", """{"like": 1, "id": 90, "bingo_room_odds": 90}"""));
        Give.Level(play, 12);
        play.GoToLobby();
        // Takes a step with more than 50 points to go, so that one round doesn't fill it. For a
        // player who has had the last step before, it must also be the one that nothing follows.
        Ridar.PayoutsMilestones.PayoutsMilestone level = Ridar.PayoutsMilestones.Get(Constants.PayoutsMilestones.SeasonPassPremium).milestones
            .First(one => one.targetRelative > 50 && (again == 0 || one.milestoneNext == null));
        Give.Cell(play, "payouts_milestones", Constants.PayoutsMilestones.SeasonPassPremium, "final_reward_claims", again);
        // The points stand exactly at the previous target, so progress within this step begins at
        // 0 and whatever is shown comes from this round.
        Give.Cell(play, "currencies", Currencies.SeasonPassPoints, "amount", level.milestonePrevious!.target);
        ModalPostGame results = Round(play, 90, cards: 1);
        AnimatedAfterBingoEventSeasons? line = null;
        play.Host.Until(() => (line = results.Object.GetBelow<AnimatedAfterBingoEventSeasons>()) != null, within: 10);
        PolishingTextTween points = line!.Object.Find("bar/label")!.Get<PolishingTextTween>()!;
        Assert.Equal(0, points.value);
        play.Host.Until(() => points.value == level.progressRelative, within: 20);
        // At least one point was gained, and the step wasn't completed.
        Assert.InRange(level.progressRelative, 1, level.targetRelative - 1);
        // Repeats of the last step count on: if it were number 30, a player who has had it 19
        // times would read 49.
        Assert.Equal(Values.Text(level.number + again), line.Object.Find("level/text")!.Get<Text>()!.Value);
    }

    /// <summary>Those that it has finished say so.</summary>
    [Fact]
    public void Missions_fill_up_with_what_the_round_has_brought_them()
    {
        using Play play = Regular.Come(static options => options with { IsDeveloper = static _ => true },
            ("new_player", Design.Row(920, "personal", "", """{"dev_auto_daub": 1, "dev_auto_bingo": 1, "dev_fast_mode": 1}""")),
            ("bingo_room_odds", """{"like": 1, "id": 90, "bingos": [0, 0, 100], "items": {}}"""), ("bingo_rooms", """{"like": 1, "id": 90, "bingo_room_odds": 90}"""));
        play.GoToLobby();
        // The missions are made active by hand, so it doesn't depend on chance which ones the
        // results can show.
        foreach (TypeRow mission in TypeSelect.Select("daily_missions")!.rows)
            Give.Cell(play, "daily_missions", mission.id, "active", 1);
        Give.Cell(play, "stats", "games_completed", "c", 1); // one that asks for two rounds is finished by this one
        ModalPostGame results = Round(play, 90, cards: 1);
        List<VuzavoviPlayerMissions> shown = [];
        play.Host.Until(() => (shown = results.Object.GetAllBelow<VuzavoviPlayerMissions>()).Count > 0);
        Assert.Equal(4, shown.Count);
        // On appearing, the bars must still lag behind the real progress, or there would be
        // nothing to fill.
        Assert.All(shown, static mission => Assert.True(Filled(mission) < Now(mission)));
        play.Host.Until(() => shown.TrueForAll(static mission => Filled(mission) == Now(mission)), within: 30);
        play.Host.Run(1);
        // The mark of completion must be there exactly where the goal is met.
        Assert.All(shown, static mission => Assert.Equal(mission.missionTypeRow.getVXM("req_ml").canAfford(), mission.Object.Find("content/completed")!.Active));
        // Two distinct values mean that finished and unfinished missions were both among the four;
        // otherwise the check above would have tried one case only.
        Assert.Equal(2, shown.Select(static mission => mission.Object.Find("content/completed")!.Active).Distinct().Count());

        static double Filled(VuzavoviPlayerMissions mission) => mission.Object.Find("content/progress/bar/label")!.Get<PolishingTextTween>()!.value;

        // Progress is capped at the goal, as a bar is: 3 rounds where 2 are asked for count as 2.
        static double Now(VuzavoviPlayerMissions mission) => mission.missionTypeRow.getVXM("req_ml") is var goal ? Math.Min(goal.progressHuman(), goal.targetHuman()) : 0;
    }

    /// <summary>A round without a new level, a finished mission or anything else that is rare.</summary>
    [Fact]
    public void Results_of_an_ordinary_round_take_no_longer_than_ten_seconds()
    {
        using Play play = Start(null, ("new_player", Design.Row(905, "tutorials", "ftue_second_game", """{"seen": 1}""")),
            ("player_levels", "{\"target\": \"int\", \"payout_ml\": \"rule\"}\n{\"id\": 1, \"target\": 9000, \"payout_ml\": []}"),
            ("bingo_room_odds", """{"like": 1, "id": 90, "bingos": [0, 100, 0, 0], "items": {"1": {"amount": 1, "forced": 1}}}"""),
            ("bingo_rooms", """{"like": 1, "id": 90, "bingo_room_odds": 90}"""));
        Round(play, 90, cards: 2);
        // Timed from the first step after play has ended, as that is when Round returns.
        double begun = Clock.Now;
        // The choice of cards must be the only window, so the results have to be gone and not
        // merely covered.
        play.Host.Until(static () => MonoModal.OpenModals is [ModalPregame1 next] && next.Object.Find("content/deck/play") is { IsLive: true } button &&
            button.GetBelow<Control>()!.IsUsable, within: 60);
        // The lower bound matters too: under 4 seconds the results would hardly have been shown.
        Assert.InRange(Clock.Now - begun, 4, 11); // luck may add a moment
    }
}
