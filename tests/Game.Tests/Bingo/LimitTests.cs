/*
 * Sends the server commands that claim too much or come at the wrong time, and checks what it
 * refuses and what it cuts down to its own draw. Accepts sends one command, waits for the reply
 * and tells whether it succeeded; Begins and Ends use it for a round with one card. Design.With
 * gives the rooms odds that leave no doubt, so the right outcome is known beforehand. It is then
 * read from the player's stats or from the parsed reply, never from what the test itself reported.
 */
namespace GameTests;

/// <summary>What a changed game could ask of the server, and does not get.</summary>
public class LimitTests
{
    /// <summary>
    /// The command has to pass on the callback it is given, because that callback keeps the reply
    /// and tells Ask that it is done. A refusal is an ordinary result here, false, and not an
    /// exception.
    /// </summary>
    static bool Accepts(Play play, Func<Action<ServerRequest>, ServerBase.ServerCommand> command)
    {
        ServerRequest? reply = null;
        play.Ask(done => command(request =>
        {
            reply = request;
            done();
        }));
        return reply!.wasSuccessful;
    }

    static bool Begins(Play play, int exchange, int room) => Accepts(play, reply => new Server.BingoGameBegin(exchange, room, 1, after: reply));

    /// <summary>
    /// Reports a single card with so many bingos. Success says that the server took the report, not
    /// that it believed the number, so callers look at the stats as well.
    /// </summary>
    static bool Ends(Play play, int exchange, int room, int bingos) => Accepts(play, reply =>
        new Server.BingoGameEnd(exchange, room, [new() { ["bingos"] = bingos }], 9, 0, false, false, false, false, 0, 0, 0, 0, 0, 0, 1, 0, after: reply));

    [Fact]
    public void The_welcome_is_free_once_and_events_have_their_time()
    {
        using var play = new Play();
        // A new player has no running event, so its room is refused.
        Assert.False(Begins(play, 22, 1));
        Assert.True(Begins(play, 2, 126));
        Assert.True(Begins(play, 2, 126)); // who left it may begin again
        play.Host.Run(20);
        Assert.True(Ends(play, 2, 126, 1));
        // The round was ended properly this time, and with that the free welcome is used up.
        Assert.False(Begins(play, 2, 126));
    }

    [Fact]
    public void Power_ups_and_shots_add_no_more_than_they_can()
    {
        using Play play = new(Design.With(
            ("power_ups", """{"like": 4, "id": 90, "max_per_game": 1}"""),
            ("new_player", """{"id": 90, "row_set": "currencies", "key": "1", "data": {"amount": 100000}}"""),
            ("bingo_room_odds", """
                {"like": 1, "id": 90, "bingos": [100], "shot_bingos": [0, 0, 100], "items": {}}
                {"like": 1, "id": 92, "bingos": [100], "items": {}}
                """),
            ("bingo_rooms", """{"like": 1, "id": 91, "bingo_room_odds": 90}""" + '\n' + """{"like": 1, "id": 92, "bingo_room_odds": 92}""")));
        Assert.True(Begins(play, 2, 91));
        // The round itself draws no bingo, and "shot_bingos" puts all its weight on two, so this
        // shot wins exactly two.
        Assert.True(Accepts(play, static reply => new Server.BingoGameAdditionalDaubs(91, 0, 1, [0, 0, 0], after: reply)));
        play.Host.Run(20);
        Assert.True(Ends(play, 2, 91, 3));
        // Three were reported. None came from the round and two from the shot, so two are counted.
        Assert.Equal(2, Game.Me!.getRowSet("stats").getOrCreate("bingos").getInt("c"));

        foreach ((int powerup, int more) in (ReadOnlySpan<(int, int)>)[(2, 0), (5, 3)]) // free daubs keep to what was decided; where a wild one goes, the player says
        {
            // The stat adds up over all rounds, so each pass compares with its value before.
            int before = Game.Me!.getRowSet("stats").getOrCreate("bingos").getInt("c");
            Assert.True(Begins(play, 2, 92));
            Assert.True(Accepts(play, reply => new Server.BingoPowerupUse(powerup, 2, true, after: reply)));
            play.Host.Run(20);
            Assert.True(Ends(play, 2, 92, 3));
            // Room 92 draws no bingo. With power-up 2 the three reported ones are worth nothing,
            // with the wild daub, 5, all three count.
            Assert.Equal(before + more, Game.Me.getRowSet("stats").getOrCreate("bingos").getInt("c"));
        }

        Assert.True(Begins(play, 2, 91));
        Assert.True(Accepts(play, static reply => new Server.BingoPowerupUse(90, 2, true, after: reply)));
        // Row 90 is like power-up 4 but allows one use per game, so the second request within the
        // same round fails.
        Assert.False(Accepts(play, static reply => new Server.BingoPowerupUse(90, 2, true, after: reply)));
        Assert.All([20, 21, 22, 23, 24], streaks => Assert.False(Accepts(play, reply => new Server.BingoPowerupUse(streaks, 2, false, after: reply))));

        // The end now seems to come a day before the beginning, and is accepted all the same.
        play.Time.Advance(TimeSpan.FromDays(-1));
        Assert.True(Ends(play, 2, 91, 0)); // a clock that is set right costs nobody a round
    }

    /// <summary>It says each time that the shot must win, which only happens after others, and once in a blue moon before.</summary>
    [Fact]
    public void Shots_win_no_more_for_who_says_that_they_must()
    {
        const int magnet = 2;
        using Play play = new(Design.With(("bingo_room_odds", """{"like": 1, "id": 90, "bingos": [100], "shot_bingos": [100], "magnet_bingos": [0, 0, 100], "items": {}}"""),
            ("bingo_rooms", """{"like": 1, "id": 91, "bingo_room_odds": 90}"""), ("new_player", Design.Row(90, "currencies", "1", """{"amount": 100000}""") + '\n' +
                Design.Row(91, "expirables", "1", $$"""{"type": {{magnet}}, "expiry": 2000000000}"""))));
        // The odds for a shot are [100], no bingo at all, so whatever is won in these thirty
        // rounds comes from the claim that the shot must win. Each round begins anew, as the claim
        // is about a first shot.
        int first = 0;
        for (int round = 0; round < 30; round++)
        {
            Assert.True(Begins(play, 2, 91));
            first += Shoot(0);
        }
        // The claim is granted now and then, but far from each time.
        Assert.InRange(first, 1, 5);
        // Still in the last of those rounds, but now as a shot that follows another. Here the
        // claim is believed and brings one bingo.
        Assert.Equal(1, Shoot(1));
        // A first shot may win by that rare chance, so rounds are begun until one has a first shot
        // without a win. The magnet is then tried in that round.
        do
            Assert.True(Begins(play, 2, 91));
        while (Shoot(0) > 0); // which isn't believed twice
        // Two is the number on which "magnet_bingos" has all its weight.
        Assert.Equal(2, Won(static reply => new Server.ExpirablesGolfBallExchange(magnet, [0, 0, 0], mustWin: true, after: reply))); // that is what it is for

        // The argument is the number of shots that went before in the round.
        int Shoot(int shots) => Won(reply => new Server.BingoGameAdditionalDaubs(91, shots, 1, [0, 0, 0], mustWin: true, after: reply));

        // Returns the bingos that the reply grants to the first card. They are read before the
        // reply is passed on, because passing it on ends the wait in Accepts.
        int Won(Func<Action<ServerRequest>, ServerBase.ServerCommand> shoot)
        {
            int won = 0;
            Assert.True(Accepts(play, reply => shoot(request =>
            {
                won = Values.Int(((List<object?>)request.parsed!["bingos"]!)[0]);
                reply(request);
            })));
            return won;
        }
    }

    /// <summary>The league and experience go by them.</summary>
    [Theory]
    [InlineData(0, 12)]
    [InlineData(1, 22)] // a lucky shot daubs up to seven, and a power-up three
    public void Daubs_are_no_more_than_the_server_has_drawn(int tools, int most)
    {
        using Play play = new(Design.With(("bingo_room_odds", """{"like": 1, "id": 90, "bingos": [100], "daubs": [12, 12], "items": {}}"""),
            ("bingo_rooms", """{"like": 1, "id": 91, "bingo_room_odds": 90}"""),
            ("new_player", Design.Row(90, "currencies", "1", """{"amount": 100000}"""))));
        Assert.True(Begins(play, 2, 91));
        if (tools > 0)
        {
            // Both tools are used before the round ends, which raises the limit from 12 to 12 + 3
            // + 7 = 22.
            Assert.True(Accepts(play, static reply => new Server.BingoPowerupUse(3, 2, true, after: reply)));
            Assert.True(Accepts(play, static reply => new Server.BingoGameAdditionalDaubs(91, 0, 1, [0, 0, 0], after: reply)));
        }
        play.Host.Run(120, 0.3f);
        // 25 daubs are reported, more than either case allows, so the stat shows the server's
        // limit and not the report.
        Assert.True(Accepts(play, static reply => new Server.BingoGameEnd(2, 91, [new() { ["bingos"] = 0 }],
            25, 0, false, false, false, false, 0, 0, 0, 0, 0, 0, 1, 0, after: reply)));
        // The range [12, 12] leaves the draw no choice, so without tools exactly 12 of the 25
        // count.
        Assert.Equal(most, Game.Me!.getRowSet("stats").getOrCreate("daubs").getInt("c"));
    }

    [Theory]
    [InlineData(3, 0)] // an instant bingo
    [InlineData(5, 0)] // double experience
    [InlineData(23, 0)] // a pickaxe: the rock has the daub
    [InlineData(14, 4)] // bombs
    [InlineData(34, 4)]
    [InlineData(18, 8)] // a car
    public void Only_a_tool_that_daubs_allows_more_daubs(int tool, int more)
    {
        using Play play = new(RoomWith(tool));
        Assert.True(Begins(play, 2, 91));
        play.Host.Run(120, 0.3f);
        Assert.True(Accepts(play, static reply => new Server.BingoGameEnd(2, 91, [new() { ["bingos"] = 0 }],
            25, 0, false, false, false, false, 0, 0, 0, 0, 0, 0, 1, 0, after: reply)));
        // 25 daubs are reported again. A bomb raises the 12 to 16 and the car to 20, while items
        // that daub nothing leave it at 12.
        Assert.Equal(12 + more, Game.Me!.getRowSet("stats").getOrCreate("daubs").getInt("c"));
    }

    /// <summary>Two cards have a chest each.</summary>
    [Theory]
    [InlineData(2, 2)]
    [InlineData(9, 1)]
    public void An_item_is_paid_once_however_many_cards_report_it(int first, int second)
    {
        const int chest = 1;
        using Play play = new(RoomWith(chest));
        Assert.True(Accepts(play, static reply => new Server.BingoGameBegin(2, 91, 2, after: reply)));
        play.Host.Run(20);
        object? paid = null;
        Assert.True(Accepts(play, reply => new Server.BingoGameEnd(2, 91, [Card(first), Card(second)],
            9, 0, false, false, false, false, 0, 0, 0, 0, 0, 0, 1, 0, after: request =>
            {
                // Only the chest's entry is taken from the reply. It is null if there is none,
                // which then fails the comparison instead of passing for an empty list.
                paid = (request.parsed!["items"] as Map)?.GetValueOrDefault($"{chest}");
                reply(request);
            })));
        // Both cases report more than was drawn, 2 + 2 and 9 + 1 chests. Two are paid, one for
        // each card.
        Assert.Equal(2, (paid as List<object?>)?.Count);

        static Map Card(int chests) => new() { ["bingos"] = 0, ["items"] = new Map { [$"{chest}"] = chests } };
    }

    /// <summary>Room 91, whose cards have twelve daubs, no bingo, and one such item.</summary>
    static Func<GameServer.ServerOptions, GameServer.ServerOptions> RoomWith(int item) => Design.With(
        ("bingo_room_odds", $$$"""{"like": 1, "id": 90, "bingos": [100], "daubs": [12, 12], "items": {"{{{item}}}": {"amount": 1} } }"""),
        ("bingo_room_payouts", $$"""{"like": 1, "id": 90, "bingo_card_items": [{{item}}]}"""),
        ("bingo_rooms", """{"like": 1, "id": 91, "bingo_room_odds": 90, "bingo_room_payouts": 90}"""));

    /// <summary>The game lays them on the cards by itself.</summary>
    [Fact]
    public void What_an_events_helper_has_on_each_card_counts_whichever_event_it_is()
    {
        const int exchange = Constants.ExchangeIds.EventBingoRooms, cards = 1, chest = 1;
        // Each event gets a double with its own room: number 3 is copied to group 93 and room 93.
        // All ten have the same helper item, a running time and odds without items, so a chest can
        // come only from the helper.
        int[] events = [.. Enumerable.Range(1, 10)];
        using Play play = new(Design.With(
            ("event_bingo_groups", string.Join('\n', events.Select(static id => $$"""{"like": {{id}}, "id": {{90 + id}}, "helper_item": 1}"""))),
            ("event_bingo_rooms", string.Join('\n', events.Select(static id => $$"""{"like": {{id}}, "id": {{90 + id}}, "parent_node": {{90 + id}}, "bingo_room_odds": 90}"""))),
            ("bingo_room_odds", """{"like": 1, "id": 90, "bingos": [100], "items": {}}"""),
            ("new_player", string.Join('\n', events.Select(static id => Design.Row(900 + id, "event_bingo_groups", $"{90 + id}", """{"start_time": 1, "end_time": 2000000000}"""))
                .Append(Design.Row(990, "currencies", "1", """{"amount": 100000}""")).Append(Design.Row(991, "feature_unlocks", "7", """{"claims": 1}"""))))));
        foreach (int id in events)
        {
            Assert.True(Begins(play, exchange, 90 + id));
            play.Host.Run(20);
            object? paid = null;
            // One chest too many is reported: two, where the single card has one.
            Assert.True(Accepts(play, reply => new Server.BingoGameEnd(exchange, 90 + id, [new() { ["bingos"] = 0, ["items"] = new Map { [$"{chest}"] = cards + 1 } }],
                9, 0, false, false, false, false, 0, 0, 0, 0, 0, 0, 1, 0, after: request =>
                {
                    paid = (request.parsed!["items"] as Map)?.GetValueOrDefault($"{chest}");
                    reply(request);
                })));
            // The id stands on both sides so that a failure names the event.
            Assert.Equal((id, cards), (id, (paid as List<object?>)?.Count));
        }
    }

    /// <summary>Where an item brings more balls, the game lays out what they win, but the server has decided it.</summary>
    [Theory]
    [InlineData("[100]", 0)]
    [InlineData("[0, 0, 100]", 2)]
    public void More_balls_win_what_was_decided(string weights, int bingos)
    {
        using Play play = new(Design.With(
            ("bingo_room_odds", $$$"""{"like": 3, "id": 90, "bingos": [100], "items": {"4": {"chance": 1}}, "more_bingos": {{{weights}}}}"""),
            ("bingo_rooms", """{"like": 1, "id": 91, "bingo_room_rules": 3, "bingo_room_payouts": 3, "bingo_room_odds": 90}""")));
        Assert.True(Begins(play, 2, 91));
        play.Host.Run(20);
        Assert.True(Ends(play, 2, 91, 4));
        // Four bingos are reported, but the item that brings more balls is certain to be there,
        // and "more_bingos" decides: none for [100], two for [0, 0, 100].
        Assert.Equal(bingos, Game.Me!.getRowSet("stats").getOrCreate("bingos").getInt("c"));
    }

    [Fact]
    public void An_advertisement_pays_for_one_thing()
    {
        using Play play = new(Design.With(
            ("new_player", Design.Row(91, "ad_placements", "5", """{"amount": 2}""")),
            ("exchanges", """{"id": 90, "name": "Stall", "type_table": "stall", "players_claim": 1}"""),
            ("stall", """
                {"cost_ml": "rule", "payout_ml": "rule", "parent_node": "int", "max_exchanges": "int"}
                {"id": 1, "parent_node": 0, "max_exchanges": -1, "cost_ml": [{"type": "adAvailable", "typeId": 5}], "payout_ml": []}
                """)));
        // The player has two advertisements and each claim at the stall costs one, so the third is
        // refused.
        Assert.Equal([true, true, false], Enumerable.Range(0, 3).Select(_ => Accepts(play, static reply => new ServerBase.ExchangesComplete(90, 1, false, null, reply))));
    }

    [Fact]
    public void Other_players_have_a_name_and_a_picture()
    {
        using var play = new Play(static options => options with { Seed = 7 });
        ServerRequest? begun = null;
        play.Ask(done => _ = new Server.BingoGameBegin(2, 1, 1, after: request =>
        {
            begun = request;
            done();
        }));
        // The reply to the beginning lists the other players, and the first of them is looked up.
        string other = Values.Text(((List<object?>)begun!.parsed!["player_ids"]!)[0]);
        Assert.True(Accepts(play, reply => new ServerBase.GetPlayerCard(other, 0, reply, false)));
        // The card's data are read from the store by the same id, once the server has accepted the
        // request for them.
        var seen = (User)VexmorAuthorityServer.Singleton.get(other, "user")!;
        Assert.NotEmpty(seen.name);
        Assert.True(seen.playerLevel > 0);
        // The picture must be among the assets, not just have a name.
        Assert.True(Assets.Has<Picture>(Values.Text(seen.val("image"))));
    }
}
