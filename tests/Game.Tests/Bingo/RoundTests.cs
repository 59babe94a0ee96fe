/*
 * Plays whole bingo rounds against a server that runs inside the test, and compares what the
 * client shows, what the server granted and what was paid. A test sets up its tables with Design,
 * opens a Play, sends Begin, and hands the reply to a CodePlayer, whose Run takes the round to its
 * end. Granted reads the server's decision from that same reply, and Coins reads the client's
 * balance. Coins have to be noted after Begin to see only the pay, or before it to see the price
 * too. AgreeOnCoins at last compares the balance with the server's.
 */
using System.Diagnostics;

namespace GameTests;

public class RoundTests
{
    const int EventRooms = 22;

    /// <summary>
    /// Rooms 92, 93, 94 and 127 exist only with the tables of AllOpen, so a Play that goes through
    /// this list has to be made with it. The loops take i modulo the length, which mixes the rooms
    /// evenly.
    /// </summary>
    static readonly (int Exchange, int Room)[] Rooms = [(2, 1), (2, 92), (2, 93), (2, 127), (2, 94), (EventRooms, 1), (EventRooms, 2)];

    /// <summary>All kinds of rooms in the first episode, the first round as often as one likes, and an event that runs.</summary>
    static readonly Func<GameServer.ServerOptions, GameServer.ServerOptions> AllOpen = Design.With(Design.FourCards,
        ("bingo_rooms", $"{Kind(92, 2)}\n{Kind(93, 3)}\n{Kind(94, 3, 94)}\n" + """{"like": 126, "id": 127, "max_exchanges": -1}"""),
        ("bingo_room_odds", ManyTools),
        ("event_themes", """{"like": 1, "id": 91, "minigame_prefab": ""}""" + "\n" + """{"like": 2, "id": 92, "minigame_prefab": ""}"""), // their games need a screen
        ("new_player", """
            {"id": 91, "row_set": "event_bingo_groups", "key": "1", "data": {"start_time": 1, "end_time": 2000000000, "theme": 91}}
            {"id": 94, "row_set": "event_bingo_groups", "key": "2", "data": {"start_time": 1, "end_time": 2000000000, "theme": 92}}
            {"id": 92, "row_set": "feature_unlocks", "key": "7", "data": {"claims": 1}}
            {"id": 93, "row_set": "currencies", "key": "1", "data": {"amount": 100000}}
            """));

    /// <summary>Things on the cards that can bring more bingos.</summary>
    const string ManyTools = """{"like": 3, "id": 94, "items": {"4": {"chance": 0.4}, "14": {"chance": 0.6, "forced": 1}, "17": {"chance": 0.5, "amount": 1, "type": "target"}}}""";

    /// <summary>
    /// A copy of room 1 with the rules, payouts and costs of the given kind. The odds follow the
    /// kind too unless they are given: Kind(92, 2) takes odds 2, while Kind(94, 3, 94) takes odds
    /// 94 and the rest from 3.
    /// </summary>
    static string Kind(int id, int kind, int odds = 0) =>
        $$"""
        {"like": 1, "id": {{id}}, "bingo_room_rules": {{kind}}, "bingo_room_payouts": {{kind}}, "bingo_room_costs": {{kind}},
        "bingo_room_odds": {{(odds > 0 ? odds : kind)}}}
        """;

    /// <summary>Rounds in a plain run of the tests. Ask for more after changes to the generator: RIDAR_ROUNDS=2000.</summary>
    static readonly int Count = int.Parse(Environment.GetEnvironmentVariable("RIDAR_ROUNDS") ?? "200");

    /// <summary>Chests bring other things too.</summary>
    static int CoinsPaid(CodePlayer player) =>
        (int)Math.Round(player.Info.totalPostGamePayout.Where(static paid => paid is { rowSet: "currencies", rowKey: "1" }).Sum(static paid => paid.target()));

    /// <summary>
    /// The balance as the client has it, which is not yet proof of what the server has stored;
    /// AgreeOnCoins is for that.
    /// </summary>
    static int Coins => Game.Me!.getRowSet("currencies").getOrCreate(1).getInt("amount");

    /// <summary>
    /// Asks for a round and waits for the answer. A refusal is returned like any other reply, so
    /// callers that may run out of coins have to look at wasSuccessful before they make a player.
    /// </summary>
    static ServerRequest Begin(Play play, int exchange, int room, int cards)
    {
        ServerRequest? reply = null;
        play.Ask(done => _ = new Server.BingoGameBegin(exchange, room, cards, after: request =>
        {
            reply = request;
            done();
        }));
        return reply!;
    }

    /// <summary>
    /// The number of bingos for each card, in the order of the cards. What further balls may bring
    /// is kept apart in the reply and is added only if the player took them; a card without that
    /// entry adds nothing.
    /// </summary>
    static List<int> Granted(ServerRequest begin, bool withMoreBalls = false) => Json.ParseList(Values.Text(begin.parsed!["data"]))!.ConvertAll(card =>
        Values.Int(((Map)card!)["bingos"]) + (withMoreBalls ? Values.IntOrZero(((Map)card).GetValueOrDefault("more_bingos")) : 0));

    /// <summary>What the player sees is what the server has stored.</summary>
    static void AgreeOnCoins(Play play)
    {
        // Has to be noted first, because GetMe brings the server's state into the client and the
        // old balance would be gone.
        int here = Coins;
        play.Ask(done => _ = new ServerBase.GetMe(_ => done()));
        Assert.Equal(here, Coins);
    }

    [Fact]
    public void Cards_get_what_the_server_decided_and_it_is_paid_once()
    {
        using var play = new Play(AllOpen);
        int bingos = 0;
        for (int i = 0; i < Count; i++)
        {
            (int exchange, int id) = Rooms[i % Rooms.Length];
            // The number of cards changes after each pass through the seven rooms: rounds 0 to 6
            // have one card, 7 to 13 two, and after 28 rounds each room has been played with one
            // to four.
            bingos += PlayAndCheck(play, exchange, id, 1 + i / Rooms.Length % 4);
        }
        // Cards that are granted nothing and win nothing would agree as well, so there has to be a
        // fair number of bingos: more than 100 in 200 rounds.
        Assert.True(bingos > Count / 2);
        AgreeOnCoins(play);
    }

    /// <summary>A round in which the player notices everything; gives the number of bingos.</summary>
    static int PlayAndCheck(Play play, int exchange, int id, int cards)
    {
        string what = $"room {exchange}/{id}, {cards} cards";
        ServerRequest begin = Begin(play, exchange, id, cards);
        Assert.True(begin.wasSuccessful, $"{what}: code {begin.code}");
        // Noted when the cards are already paid for, so from here on only the payout may change
        // the balance.
        int before = Coins;
        using CodePlayer player = new(play, Exchanges.Get(exchange).getNode(id)!, begin);
        player.Run();

        // The balls are a shuffle of 1 to 75, with none missing and none twice, although the round
        // may stop long before the last.
        Assert.Equal(Enumerable.Range(1, 75), player.Generator.ballNumbers.Order());
        // The plan is an upper limit, since a round can also end by its bingos. Taking more balls
        // raises it by five.
        Assert.True(player.Caller.numBallsCalled <= player.Generator.ballsCalledBeforeGameEnd + (player.GotMoreBalls ? 5 : 0), $"{what}: {player.Caller.numBallsCalled} balls");
        List<int> granted = Granted(begin, player.GotMoreBalls);
        for (int card = 0; card < cards; card++)
        {
            BingoCard played = player.Cards.bingoCards[card];
            Assert.True(granted[card] == played.bingosClaimed, $"{what}, card {card}: {played.bingosClaimed} bingos, {granted[card]} granted");
            // Cells without a number of their own hold zero or less and would count as duplicates
            // of each other, so they are left out.
            int[] numbers = [.. played.cells.Select(static cell => cell.number).Where(static number => number > 0)];
            Assert.Equal(numbers.Length, numbers.Distinct().Count());
            // Each column has its own fifteen numbers: 1 to 15 give column 0, 16 gives 15 / 15 =
            // 1, and 75 gives 74 / 15 = 4.
            Assert.All(played.cells, static cell => Assert.True(cell.number <= 0 || (cell.number - 1) / 15 == cell.column));
        }
        int paid = CoinsPaid(player);
        // Holds only for a player who buys nothing during the round, as here, where neither shots
        // nor power-ups are asked for.
        Assert.True(before + paid == Coins, $"{what}: {before} + {paid} is not {Coins}");
        Assert.Equal(player.Info.getPayoutXpPerDaub().target() * (player.Info.doubleXPClaimed ? 2 : 1), player.Info.xpPaid);
        return player.Cards.bingoCards.Sum(static card => card.bingosClaimed);
    }

    /// <summary>Bombs of the room and of a streak, and cars: they are had, and win nothing that wasn't decided.</summary>
    [Fact]
    public void What_daubs_other_cells_goes_off()
    {
        const int streakBombs = 20;
        using Play play = new(AllOpen);
        for (int i = 0; i < Count / 4; i++)
        {
            (int exchange, int id) = Rooms[i % Rooms.Length];
            ServerRequest begin = Begin(play, exchange, id, 1 + i % 4);
            using CodePlayer player = new(play, Exchanges.Get(exchange).getNode(id)!, begin);
            // The power-up below is made by hand and acts on cards in play, so the round is first
            // stepped until the game itself runs.
            while (player.State.state is not BingoState.StateGame)
                player.Step();
            BingoPowerups.Powerup.Create(player.State.Get<BingoPowerups>()!, null, TypeSelect.Select("power_ups", streakBombs)!).forceUse();
            player.Run();
            // A tool may stay unused only on a card that was complete, as nothing more is daubed
            // there.
            Assert.All(player.Info.bingoCardItems.cardItems.OfType<BingoCardItems.CardItemDaubPattern>(), tool =>
                Assert.True(tool.collected || tool.cell.card.complete, $"room {exchange}/{id}: item {tool.id} never goes off"));
            // Bingos beyond the decision, for each card. None may be missing, and together there
            // may be no more extra ones than cards: with four cards 1, 0, 2, 0 passes, while 5, 0,
            // 0, 0 or a single -1 fails.
            int[] more = [.. player.Cards.bingoCards.Zip(Granted(begin, player.GotMoreBalls), static (card, granted) => card.bingosClaimed - granted)];
            Assert.True(more.Min() >= 0 && more.Sum() <= more.Length, $"room {exchange}/{id}: {string.Join(", ", more)} bingos more"); // the server pays no others
        }
    }

    /// <summary>
    /// The position in "bingos" is the number of bingos and the value its weight, so the odds
    /// become [100, 0] for no bingo and [0, 100] for one. The outcome is therefore certain in each
    /// case.
    /// </summary>
    [Theory]
    [InlineData("Default", 65, 0)]
    [InlineData("Blackout", 74, 0)]
    [InlineData("Blackout", 75, 1)]
    public void A_round_may_last_until_all_balls_are_called(string pattern, int balls, int bingos)
    {
        using Play play = new(Design.With(
            ("bingo_room_rules", $$"""{"like": 1, "id": 91, "bingos_allowed": "{{pattern}}", "max_bingos_per_card": 1, "ball_call_count": {{balls}}, "ball_call_interval": 1}"""),
            ("bingo_room_odds", $$"""{"like": 1, "id": 91, "bingos": [{{100 - 100 * bingos}}, {{100 * bingos}}], "daubs": [24, 24], "items": {} }"""),
            ("bingo_rooms", """{"like": 1, "id": 91, "bingo_room_rules": 91, "bingo_room_odds": 91}""")));
        using CodePlayer player = new(play, Exchanges.Get(2).getNode(91)!, Begin(play, 2, 91, 1));
        player.Run();
        // Equal and not at most: the round must neither stop early nor call a ball beyond the
        // count of its rules.
        Assert.Equal((balls, bingos), (player.Caller.numBallsCalled, player.Info.bingosClaimed.Count));
    }

    [Theory]
    [InlineData("Blackout", "Manual")]
    [InlineData("Blackout", "Auto")]
    [InlineData("Wendrake", "Manual")]
    [InlineData("Default", "Auto", 1)]
    public void Rooms_may_have_any_pattern(string pattern, string claim, int centre = 0)
    {
        // The same rules for both ways to end a round, which become rooms 91 and 92. A full card
        // needs many more numbers than a line, hence 58 balls instead of 45.
        string Rules(int id, string end) => $$"""
            {"like": 1, "id": {{id}}, "end_game_condition": "{{end}}", "bingos_allowed": "{{pattern}}", "bingo_claim_method": "{{claim}}",
            "use_centre_cell": {{centre}}, "max_bingos_per_card": 1, "ball_call_count": {{(pattern == "Blackout" ? 58 : 45)}}, "cards_lock_at_max": 1}
            """;
        static string Room(int id) => $$"""{"like": 1, "id": {{id}}, "bingo_room_rules": {{id}}, "bingo_room_costs": 4, "bingo_room_odds": 90}""";
        using Play play = new(Design.With(Design.FourCards,
            ("bingo_room_rules", $"{Rules(91, "BallsRemaining")}\n{Rules(92, "BingosRemaining")}"), ("bingo_rooms", $"{Room(91)}\n{Room(92)}"),
            ("bingo_room_odds", """{"like": 1, "id": 90, "bingos": [50, 50]}""")));
        int bingos = 0;
        // Room 91 is played with one and three cards, room 92 with two and four.
        for (int i = 0; i < 24; i++)
            bingos += PlayAndCheck(play, 2, 91 + i % 2, 1 + i % 4);
        // The 24 rounds have 6 × (1 + 2 + 3 + 4) = 60 cards, each with an even chance of one
        // bingo, so about 30 are expected. The range is wide enough that chance hardly ever leaves
        // it.
        Assert.InRange(bingos, 10, 50);
        int shots = 0;
        // The same rooms again with shots, power-ups and a few missed numbers. What is won now
        // depends on the play, so only an accepted end and the balance are checked.
        for (int i = 0; i < 8; i++)
        {
            using CodePlayer player = new(play, Exchanges.Get(2).getNode(91 + i % 2)!, Begin(play, 2, 91 + i % 2, 2)) { Shots = 2, Misses = 0.05, UsesPowerups = true };
            player.Run();
            Assert.True(player.Info.bingoGameEndResult!.wasSuccessful);
            shots += player.Info.luckyShotsUsed;
        }
        Assert.True(shots > 0, "the last shot was never offered");
        AgreeOnCoins(play);
    }

    [Theory]
    [InlineData(1)] // ends by balls
    [InlineData(2)] // ends by bingos
    public void A_planned_round_goes_as_planned(int rules)
    {
        using Play play = new(Design.With(Design.FourCards,
            ("bingo_rigged_games", """
                {"like": 1, "id": 90, "game_bingos_per_card": [1, 0, 2], "game_bingo_types": [12, 0, 8], "game_forced_powerup_order": [4, 9],
                "game_balls_called": 33, "game_bingos_allowed": 9, "other_player_count": 20, "game_grade_override": 2}
                """),
            ("bingo_room_odds", """{"like": 1, "id": 90, "bingos": [100], "rigged_game": 90}"""),
            ("bingo_rooms", $$"""{"like": 1, "id": 91, "bingo_room_rules": {{rules}}, "bingo_room_costs": 4, "bingo_room_odds": 90}""")));
        for (int i = 0; i < 5; i++)
        {
            using CodePlayer player = new(play, Exchanges.Get(2).getNode(91)!, Begin(play, 2, 91, 3));
            List<int> powerups = [];
            // Attached before Run, or the first power-up could be missed.
            player.State.Get<BingoPowerups>()!.onPowerupsAvailable += powerup => powerups.Add(powerup.id);
            player.Run();
            Assert.Equal([1, 0, 2], player.Cards.bingoCards.Select(static card => card.bingosClaimed));
            // Bingos come in the order of play, so they are sorted by card and then by the column
            // of their first cell. Each is then looked up by its cells among the lines; one that
            // is no line would give -1. The planned types run on over the cards: 12 belongs to the
            // first card, and 0 and 8 to the third, as the second has no bingo.
            Assert.Equal([12, 0, 8], player.Info.bingosClaimed.OrderBy(static bingo => bingo.bingoCard.cardNum).ThenBy(static bingo => bingo.bingoCells[0].column)
                .Select(static bingo => Array.FindIndex(BingoPatterns.Lines, line => line.SequenceEqual(bingo.bingoCells.Select(static cell => (cell.column, cell.row))))));
            Assert.Equal((33, 33, 20, 9, 2), (player.Caller.numBallsCalled, player.Generator.ballsCalledBeforeGameEnd, player.Generator.otherPlayers,
                player.Generator.bingosMax, player.Info.bingoGameGrade.id));
            Assert.Equal(4, powerups[0]);
        }
    }

    /// <summary>A daub where a row and a column cross.</summary>
    [Fact]
    public void One_daub_of_a_power_up_can_bring_two_bingos()
    {
        const int wildDaub = 5;
        using Play play = new(Design.With(
            ("bingo_room_odds", """{"like": 1, "id": 90, "bingos": [100], "rigged_game": 0}"""),
            ("bingo_rooms", """{"like": 1, "id": 91, "bingo_room_odds": 90}""")));
        // The decision is no bingo at all, so the two that are accepted below can only be owed to
        // the power-up.
        Assert.Equal([0], Granted(Begin(play, 2, 91, 1)));
        // Sent without a CodePlayer, as only the server's judgement matters here: it has to allow
        // for the most that one daub can bring.
        play.Ask(done => _ = new Server.BingoPowerupUse(wildDaub, 2, true, after: _ => done()));
        Assert.False(End().wasSuccessful); // nobody can be through yet
        play.Host.Run(15);
        // The refusal above must not have closed the round, for the same report is accepted once
        // enough time has passed.
        Assert.True(End().wasSuccessful);
        // The counter starts without a row, so 2 means that both bingos were counted, and counted
        // once.
        Assert.Equal(2, Game.Me!.getRowSet("stats").getOrCreate("bingos").getInt("c"));

        // Reports the end with two bingos on the only card, whatever has happened before. It can
        // be sent repeatedly, and the caller judges the answer.
        ServerRequest End()
        {
            ServerRequest? reply = null;
            play.Ask(done => _ = new Server.BingoGameEnd(2, 91, [new() { ["bingos"] = 2 }], 5, 0, false, false, false, false, 0, 0, 0, 0, 0, 0, 1, 0, after: request =>
            {
                reply = request;
                done();
            }));
            return reply!;
        }
    }

    [Theory]
    [InlineData(1)] // ends by balls
    [InlineData(2)] // ends by bingos
    public void The_end_waits_for_the_cell_of_a_wild_daub(int rules)
    {
        using Play play = new(Design.With(
            ("bingo_rigged_games", """
                {"like": 1, "id": 90, "game_bingos_per_card": [0], "game_bingo_types": [0], "game_forced_powerup_order": [5],
                "game_balls_called": 33, "game_bingos_allowed": 9, "other_player_count": 20}
                """),
            ("bingo_room_odds", """{"like": 1, "id": 90, "bingos": [100], "rigged_game": 90}"""),
            ("bingo_rooms", $$"""{"like": 1, "id": 91, "bingo_room_rules": {{rules}}, "bingo_room_costs": 4, "bingo_room_odds": 90}""")));
        using CodePlayer player = new(play, Exchanges.Get(2).getNode(91)!, Begin(play, 2, 91, 1));
        // 33 is the planned number of balls, so after this loop nothing but the power-up keeps the
        // round open.
        while (player.Caller.numBallsCalled < 33)
            player.Step();
        // The plan forces power-up 5, so the first one in a slot has to be the wild daub; the cast
        // fails on anything else.
        var wild = (BingoPowerups.PowerupWildDaub)player.State.Get<BingoPowerups>()!.powerupSlots.First(static slot => slot.banked != null).banked!;
        wild.requestUse();
        // Stops half a second before the time to choose is over. Had the round ended in the
        // meantime, the chosen cell would no longer be daubed.
        play.Host.Run(wild.duration - 0.5f);
        BingoCardCell cell = wild.availableCellsAtCreation[0];
        wild.requestUseOnCell(cell);
        Assert.True(cell.daubed);
        // Once the cell is chosen, the wait has to be over as well: the game must not go on for
        // longer than this.
        play.Host.Run(1);
        Assert.IsNotType<BingoState.StateGame>(player.State.state);
    }

    [Fact]
    public void Every_bingo_and_daub_that_power_ups_streaks_and_lucky_shots_bring_is_paid()
    {
        using Play play = new(Give.Allow(Design.With(Design.FourCards,
            ("bingo_streaks", """
                {"name": "text", "group": "int", "streak_bonuses_order": "list", "req_ml": "rule"}
                {"id": 1, "name": "Streak", "group": 1, "req_ml": [], "streak_bonuses_order": [2, 1, 5]}
                """), // bombs, and daubs to begin with
            ("bingo_rooms", $"{Kind(91, 1)}\n{Kind(92, 2)}\n{Kind(93, 3, 94)}"), ("bingo_room_odds", ManyTools),
            ("new_player", string.Join('\n', Enumerable.Range(2, Count).Select(static i => Design.Row(1000 + i, "expirables", $"{i}", """{"type": 3, "expiry": 2000000000}"""))
                .Append(Design.Row(91, "bingo_streaks", "5", """{"type": 1, "start_time": 1, "end_time": 2000000000, "launch_seen": 1}"""))
                .Append(Design.Row(90, "currencies", "1", """{"amount": 1000000}""")))))));
        // The remainders mix the conditions. Round 10 has streak 10 / 4 % 4 = 2, room 92, three
        // cards, no misses, one shot, no power-ups and the Cosmic ball; round 9 has streak 2, room
        // 91, two cards, misses, no shot, power-ups and the Basic ball.
        for (int i = 0; i < Count / 2; i++)
        {
            Give.Cell(play, "bingo_streaks", 5, "current_streak", i / 4 % 4);
            // The counters run on through all rounds, so they are noted before each one and only
            // the growth is compared.
            int room = 91 + i % 3, before = Counted("bingos"), daubs = Counted("daubs");
            using CodePlayer player = new(play, Exchanges.Get(2).getNode(room)!, Begin(play, 2, room, 1 + i % 4))
            {
                Misses = 0.3 * (i % 2), Shots = i % 3, UsesPowerups = i % 4 < 2,
                Ball = i % 5 == 0 ? BingoAdditionalDaubs.GolfBalls.Cosmic : BingoAdditionalDaubs.GolfBalls.Basic,
            };
            player.Run();
            // The left side is what the client saw, the right side what was credited. Both bingos
            // and daubs are in one pair, so a failure shows them together.
            Assert.Equal((player.Cards.bingoCards.Sum(static card => card.bingosClaimed), player.Info.daubsEarned), (Counted("bingos") - before, Counted("daubs") - daubs));
        }

        static int Counted(string what) => Game.Me!.getRowSet("stats").getOrCreate(what).getInt("c");
    }

    /// <summary>In rooms with lines, full cards, letters and paths. The cards have no bingo before, and players miss some numbers.</summary>
    [Theory]
    [InlineData(BingoAdditionalDaubs.GolfBalls.Basic)]
    [InlineData(BingoAdditionalDaubs.GolfBalls.Magnet)]
    [InlineData(BingoAdditionalDaubs.GolfBalls.Cosmic)]
    public void What_a_shot_wins_comes_and_is_paid(BingoAdditionalDaubs.GolfBalls ball)
    {
        // Events whose rooms are copied under 90 + id, so that event 6 becomes room 96 of group
        // 96. The letters are those in which a Magnet ball wins on all cards.
        int[] events = [1, 6, 8, 10], letters = [6, 8];
        string Each(Func<int, string> row) => string.Join('\n', events.Select(row));
        using Play play = new(Design.With(Design.FourCards,
            ("event_bingo_rooms", Each(static id => $$"""{"like": {{id}}, "id": {{90 + id}}, "parent_node": {{90 + id}}, "bingo_room_odds": {{90 + id}}}""")),
            ("event_bingo_groups", Each(static id => $$"""{"like": {{id}}, "id": {{90 + id}}}""")),
            ("event_themes", Each(static id => $$"""{"like": {{id}}, "id": {{90 + id}}, "minigame_prefab": ""}""")),
            ("bingo_room_odds", string.Join('\n', events.Select(static id =>
                $$"""{"like": {{260100 + id}}, "id": {{90 + id}}, "bingos": [100], "shot_bingos": [0, 100], "magnet_bingos": [0, 100]}""")
                .Append("""{"like": 1, "id": 90, "bingos": [100], "shot_bingos": [0, 0, 100], "magnet_bingos": [0, 0, 100]}"""))),
            ("bingo_rooms", """{"like": 1, "id": 91, "bingo_room_odds": 90}"""),
            ("new_player", string.Join('\n', events.Select(static id => 90 + id)
                .Select(static id => Design.Row(800 + id, "event_bingo_groups", $"{id}", $$"""{"start_time": 1, "end_time": 2000000000, "theme": {{id}}}"""))
                .Concat(Enumerable.Range(2, Count).Select(static i => Design.Row(1000 + i, "expirables", $"{i}", $$"""{"type": {{2 + i % 2}}, "expiry": 2000000000}""")))
                .Append(Design.Row(990, "currencies", "1", """{"amount": 1000000}""")).Append(Design.Row(991, "feature_unlocks", "7", """{"claims": 1}"""))
                .Append(Design.Row(992, "stats", "lucky_shot_used", """{"c": 1}""")))))); // or it were free, and like a magnet
        int shots = 0;
        for (int i = 0; i < Count / 8; i++)
        {
            // Goes round five rooms: remainder 0 is room 91 of the first episode, written as 0,
            // and 1 to 4 pick an event. Round 7 has remainder 2, which is event 6 and room 96.
            int room = i % (events.Length + 1) is > 0 and var other ? events[other - 1] : 0, exchange = room == 0 ? 2 : EventRooms, before = Won();
            using CodePlayer player = new(play, Exchanges.Get(exchange).getNode(room == 0 ? 91 : 90 + room)!, Begin(play, exchange, room == 0 ? 91 : 90 + room, 3))
            {
                Shots = 1, Ball = ball, Misses = i % 3 * 0.1,
            };
            player.Run();
            int most = player.Info.maxBingosPerCard;
            // A shot that works everywhere brings each of the three cards to its limit, so with a
            // limit of 3 there are 9 bingos. Other shots win what the odds give, which is two at
            // most, and less where the limit is lower.
            bool isEverywhere = ball == BingoAdditionalDaubs.GolfBalls.Cosmic || ball == BingoAdditionalDaubs.GolfBalls.Magnet && letters.Contains(room);
            // The cards have no bingo before the shot, so without one there is nothing to compare.
            // The room is in the pair only to be seen in a failure.
            if (player.Info.luckyShotsUsed > 0)
                Assert.Equal((room, isEverywhere ? 3 * most : Math.Min(most, 2)), (room, player.Info.bingosClaimed.Count));
            shots += player.Info.luckyShotsUsed;
            Assert.Equal(player.Info.bingosClaimed.Count, Won() - before);
        }
        // The check above is skipped in rounds without a shot, so more than half of the Count / 8
        // rounds need to have had one; for 200 that is at least 13 of 25.
        Assert.True(shots > Count / 16);

        static int Won() => Game.Me!.getRowSet("stats").getOrCreate("bingos").getInt("c");
    }

    /// <summary>A letter, and that of a full card. It is all that is left, and no shot would win by chance.</summary>
    [Theory]
    [InlineData(5, 5)]
    [InlineData(260101, 1)]
    public void A_shot_wins_the_last_square_also_where_an_instant_bingo_lies(int rules, int payouts)
    {
        const int instantBingo = 3;
        using Play play = new(Design.With(
            ("bingo_room_odds", $$"""{"like": {{rules}}, "id": 90, "bingos": [100], "shot_bingos": [100], "items": {"26": {"amount": 5} } }"""),
            ("bingo_rooms", $$"""{"like": 1, "id": 91, "bingo_room_odds": 90, "bingo_room_rules": {{rules}}, "bingo_room_payouts": {{payouts}}}"""),
            ("new_player", Design.Row(990, "currencies", "1", """{"amount": 1000000}""") + '\n' + Design.Row(992, "stats", "lucky_shot_used", """{"c": 1}"""))));
        using CodePlayer player = new(play, Exchanges.Get(2).getNode(91)!, Begin(play, 2, 91, 1)) { Shots = 1 };
        // Two balls in, the cards are dealt and the game runs, while nearly all cells are still
        // free to be set up.
        while (player.Caller.numBallsCalled < 2)
            player.Step();
        BingoCard card = player.Cards.bingoCards[0];
        // The cell that stays open must be one that no ball will reach, or the round could win it
        // without a shot. For rules 5 it also has to be part of the letter, as other cells don't
        // count for it.
        BingoCardCell last = card.cells.First(cell => card.isCellBlacklisted(cell) && !card.willCellBeCalled(cell) &&
            (rules != 5 || card.cellsWithCollectionBingoCardItem.Contains(cell)));
        card.bingoCardItems.addCardItem(last, instantBingo);
        // Daubs all that is still free except that cell, which leaves exactly one square for the
        // shot.
        foreach (BingoCardCell cell in card.freeCellsCopy)
            if (cell != last)
                cell.forceDaub(BingoCardCell.DaubReason.Free);
        player.Run();
        // The reason of the daub shows that the shot itself took the cell, and the single bingo
        // that the item lying there didn't bring a second one.
        Assert.Equal((1, BingoCardCell.DaubReason.AdditionalDaubs, 1), (player.Info.luckyShotsUsed, last.daubReason, card.bingosClaimed));
        AgreeOnCoins(play);
    }

    [Fact]
    public void Who_has_overlooked_a_few_numbers_of_a_full_card_can_still_win_it()
    {
        const int few = 5;
        using Play play = new(Design.With(("bingo_room_odds", """{"like": 260101, "id": 90, "bingos": [100], "shot_bingos": [0, 100], "items": {}}"""),
            ("bingo_rooms", """{"like": 1, "id": 91, "bingo_room_odds": 90, "bingo_room_rules": 260101}"""),
            ("new_player", Design.Row(990, "currencies", "1", """{"amount": 1000000}""") + '\n' + Design.Row(992, "stats", "lucky_shot_used", """{"c": 1}"""))));
        using CodePlayer player = new(play, Exchanges.Get(2).getNode(91)!, Begin(play, 2, 91, 1)) { Shots = 1, Misses = 1 };
        while (player.Caller.numBallsCalled < 2)
            player.Step();
        // Leaves the first five free cells open. As Misses is 1, the player daubs none of them
        // later, so they are still open when the shot comes, and the odds let that shot win one
        // bingo.
        foreach (BingoCardCell cell in player.Cards.bingoCards[0].freeCellsCopy[few..])
            cell.forceDaub(BingoCardCell.DaubReason.Free);
        player.Run();
        Assert.Equal((1, 1), (player.Info.luckyShotsUsed, player.Info.bingosClaimed.Count));
    }

    [Theory]
    [InlineData(BingoAdditionalDaubs.GolfBalls.Magnet)]
    [InlineData(BingoAdditionalDaubs.GolfBalls.Cosmic)]
    public void Special_balls_are_spent_once(BingoAdditionalDaubs.GolfBalls ball)
    {
        using Play play = new(Design.With(
            ("new_player", """{"id": 90, "row_set": "expirables", "key": "2", "data": {"type": 3, "expiry": 2000000000}}"""),
            ("bingo_rooms", """{"like": 126, "id": 127, "max_exchanges": -1}""")));
        // A round doesn't surely offer a shot, so rounds are played until the ball is gone. The
        // limit of 20 keeps a ball that is never spent from looping forever.
        for (int i = 0; BingoAdditionalDaubs.Balance(ball) > 0; i++)
        {
            Assert.True(i < 20, "the lucky shot was never offered");
            ServerRequest begin = Begin(play, 2, 127, 2);
            int before = Coins;
            using CodePlayer player = new(play, Exchanges.Get(2).getNode(127)!, begin) { Misses = 0.4, Shots = 1, Ball = ball };
            player.Run();
            // The balance tells whether this was the round with the shot. In those before it, no
            // shot may have been counted.
            bool shot = BingoAdditionalDaubs.Balance(ball) == 0;
            Assert.Equal((shot ? 1 : 0, shot && ball == BingoAdditionalDaubs.GolfBalls.Cosmic), (player.Info.luckyShotsUsed, player.Info.usedCosmicGB));
            // The Cosmic ball has to daub every cell and bring each card to its limit, while the
            // Magnet has to collect every item.
            if (shot && ball == BingoAdditionalDaubs.GolfBalls.Cosmic)
                Assert.All(player.Cards.bingoCards, static card =>
                    Assert.True(card.bingosClaimed == card.bingoGameInfo.maxBingosPerCard && card.cells.All(static cell => cell.daubed)));
            else if (shot)
                Assert.All(player.Info.bingoCardItems.cardItems, static item => Assert.True(item.collected));
            Assert.Equal(before + CoinsPaid(player), Coins);
        }
        AgreeOnCoins(play);
    }

    [Fact]
    public void A_room_left_in_its_last_seconds_is_over()
    {
        using var play = new Play(AllOpen);
        using (CodePlayer player = new(play, Exchanges.Get(2).getNode(92)!, Begin(play, 2, 92, 1)))
        {
            // One step first, since the planned number of balls is read from the generator on the
            // next line.
            play.Host.Step();
            // Leaves at the very last planned ball, when the end of the round and the quitting
            // meet.
            player.QuitsAfter = player.Generator.ballsCalledBeforeGameEnd;
            player.Run();
            Assert.IsType<BingoState.StateQuit>(player.State.state);
        }
        // The player is disposed of by now, and the host runs on without it. There is nothing to
        // assert: the test fails if something left over from the round throws.
        play.Host.Run(5, 0.3f);
    }

    public static TheoryData<string> Players => ["late", "dreamy", "cheat", "quitter", "busy", "lucky", "all"];

    [Theory]
    [MemberData(nameof(Players))]
    public void Every_player_reaches_the_end(string kind)
    {
        using var play = new Play(AllOpen);
        bool all = kind == "all";
        // Each kind changes one habit of the player and "all" has them together. The quitter
        // leaves after 0 to 29 balls, depending on the round, and "all" leaves each fifth round
        // after 12.
        for (int i = 0; i < Count / 4; i++)
        {
            (int exchange, int id) = Rooms[i % Rooms.Length];
            ServerRequest begin = Begin(play, exchange, id, 1 + i % 4);
            if (!begin.wasSuccessful)
            {
                Assert.True(i > 3, $"the {kind} player has no coins for round {i}"); // later on this one doesn't win enough
                break;
            }
            int before = Coins;
            using CodePlayer player = new(play, Exchanges.Get(exchange).getNode(id)!, begin)
            {
                Slowness = kind == "late" || all ? 9 : 0.4f,
                Misses = kind == "dreamy" || all ? 0.5 : 0,
                Cheats = kind == "cheat" || all,
                QuitsAfter = kind == "quitter" ? i % 30 : all && i % 5 == 0 ? 12 : int.MaxValue,
                UsesPowerups = kind == "busy" || all,
                Shots = kind == "lucky" || all ? 2 : 0,
            };
            player.Run();

            Assert.DoesNotContain(player.Cards.bingoCards, static card => card.blockingBingoCells.Exists(static cell => cell.daubed)); // none of those is one away
            bool quit = player.State.state is BingoState.StateQuit;
            // A round that was left reports no end, and one that was played has to.
            Assert.Equal(quit, player.Info.bingoGameEndResult == null);
            // Only for those who use neither power-ups nor shots, as both can bring bingos that
            // were not granted at the beginning.
            if (kind is "late" or "dreamy" or "cheat" or "quitter")
                Assert.All(player.Cards.bingoCards.Zip(Granted(begin, player.GotMoreBalls)), card =>
                    Assert.True(card.First.bingosClaimed <= card.Second, $"round {i}: {card.First.bingosClaimed} bingos, {card.Second} granted"));
            // The same four kinds buy nothing on the way, so the balance grows by the payout
            // alone, or not at all for who quits.
            if (kind is "late" or "dreamy" or "cheat" or "quitter")
                Assert.Equal(before + (quit ? 0 : CoinsPaid(player)), Coins);
        }
        AgreeOnCoins(play);
    }

    [Fact]
    public void Nothing_is_paid_twice_when_the_server_goes_away_in_the_middle()
    {
        string? cut = null;
        // Drops the reply to the chosen command once. The assignment inside the condition clears
        // the name, so when the client asks again, the answer gets through. The server has already
        // made the reply by then, so it sees the same command twice.
        using var play = new Play(options => options with { AlterReply = (command, reply) => command == cut && (cut = null) == null ? null : reply });
        foreach (string command in (string[])["BingoGameBegin", "BingoGameEnd", "BingoGameAdditionalDaubs", "LogFreeLuckyShotUsed"])
        {
            int start = Coins;
            cut = command;
            ServerRequest begin = Begin(play, 2, 1, 2);
            // Two cards for 120 coins: a beginning that was carried out again on the repeated
            // request would have taken 240.
            Assert.Equal(start - 120, Coins);
            using CodePlayer player = new(play, Exchanges.Get(2).getNode(1)!, begin) { Shots = 1 };
            player.Run();
            Assert.True(player.Info.bingoGameEndResult!.wasSuccessful);
            AgreeOnCoins(play);
        }
    }

    [Fact]
    public void A_round_that_the_server_no_longer_knows_pays_nothing()
    {
        using var play = new Play(AllOpen);
        ServerRequest begin = Begin(play, 2, 1, 1);
        int before = Coins;
        // Closes the round on the server behind the player's back, so that its report at the end
        // refers to nothing.
        play.Ask(done => _ = new Server.BingoGameQuit(1, after: _ => done()));
        using CodePlayer player = new(play, Exchanges.Get(2).getNode(1)!, begin);
        // The refusal surfaces as an exception out of Run. The round isn't over for the client at
        // that point, so Run is called again below to take it to the end.
        InvalidOperationException told = Assert.Throws<InvalidOperationException>(player.Run);
        Assert.Contains("did not accept the round", told.Message);
        player.Run();
        Assert.False(player.Info.bingoGameEndResult!.wasSuccessful);
        // Nothing is paid, and the price of the card isn't given back either.
        Assert.Equal(before, Coins);
    }

    [Theory]
    [InlineData("begin")]
    [InlineData("power-up")]
    [InlineData("shot")]
    [InlineData("end")]
    public void A_round_outlasts_a_server_that_is_away(string step)
    {
        using var play = new Play(AllOpen);
        int away = 0;
        // Brings the server back before the request is repeated, so that the retry finds one to
        // talk to.
        ServerRequest.OnSocketError += retry =>
        {
            play.StartServer();
            retry();
        };
        // Stops the server when the wanted step comes up for the first time. The counter makes
        // later calls do nothing, so the server is away once even if the step repeats, as with
        // several power-ups.
        void Stop(string now)
        {
            if (now != step || away > 0)
                return;
            away++;
            play.StopServer();
        }

        // Called by hand, because the player who announces the other steps doesn't exist before
        // the round has begun.
        Stop("begin");
        int start = Coins;
        ServerRequest begin = Begin(play, 2, 93, 4);
        // The price of four cards, taken once although the request may have been sent twice.
        Assert.Equal(start - 720, Coins);
        using CodePlayer player = new(play, Exchanges.Get(2).getNode(93)!, begin) { UsesPowerups = true, Misses = 0.5, Shots = 1, Before = Stop };
        player.Run();
        // A count of one also proves that the step was reached; otherwise the round would have
        // passed undisturbed.
        Assert.True(away == 1 && play.Server != null && player.Info.bingoGameEndResult!.wasSuccessful);
        AgreeOnCoins(play);
    }

    [Theory]
    [InlineData("power-up")]
    [InlineData("shot")]
    public void A_round_that_the_server_refuses_ends_without_pay(string step)
    {
        using var play = new Play(AllOpen);
        ServerRequest begin = Begin(play, 2, 93, 4);
        // Zero stands for a step that hasn't come yet, so the round is closed only at the first
        // power-up or shot.
        int before = 0;
        using CodePlayer player = new(play, Exchanges.Get(2).getNode(93)!, begin)
        {
            UsesPowerups = true, Misses = 0.5, Shots = 1,
            Before = now =>
            {
                if (now != step || before != 0)
                    return;
                before = Coins;
                // Sent just before the player's own request, which then meets a round that is
                // closed.
                _ = new Server.BingoGameQuit(3);
            },
        };
        Assert.Contains("did not accept the round", Assert.Throws<InvalidOperationException>(player.Run).Message);
        player.Run();
        Assert.False(player.Info.bingoGameEndResult!.wasSuccessful);
        // The balance was noted before the refused step, so neither a price for it nor a payout
        // may show up.
        Assert.Equal(before, Coins);
        AgreeOnCoins(play);
    }

    [Fact]
    public void A_full_round_is_made_within_a_frame()
    {
        using var play = new Play(AllOpen);
        Dictionary<int, double> fastest = []; // the others may have waited for the machine
        for (int i = 0; i < 100; i++)
        {
            (int exchange, int id) = Rooms[i % Rooms.Length];
            ServerRequest begin = Begin(play, exchange, id, 4);
            // The coins can run out before 100 rounds; those played until then are enough to judge
            // by.
            if (!begin.wasSuccessful)
                break;
            // Starts after the reply has come, so only the making of the player and the first step
            // are timed, in which the cards have to appear.
            long start = Stopwatch.GetTimestamp();
            using CodePlayer player = new(play, Exchanges.Get(exchange).getNode(id)!, begin);
            play.Host.Step();
            Assert.NotEmpty(player.Cards.bingoCards);
            fastest[id] = Math.Min(fastest.GetValueOrDefault(id, double.MaxValue), Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }
        // Takes the best time of each room and then the slowest of these. One frame at 30 a second
        // lasts about 33 ms.
        Assert.True(fastest.Values.Max() < 33, $"the rooms take {string.Join(", ", fastest)} ms");
    }
}
