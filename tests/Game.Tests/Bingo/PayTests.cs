/*
 * Checks what the server answers when rounds begin, end or are left, by sending the requests
 * directly instead of playing in the room. Each test sets up a design or a player whose rows fix
 * the odds, bonuses or progress that it needs. Play.Ask returns once the request's after handler
 * has called done, so what a handler stored can be read on the next line. Where pay or experience
 * matters, time passes between BingoGameBegin and BingoGameEnd.
 */
namespace GameTests;

public class PayTests
{
    /// <summary>Coins for two bingos on each of two cards. Where there is a fire card, the server says which one it is, and the game can't choose another.</summary>
    [Theory]
    [InlineData(0, 180, 180, 180, 180)]
    [InlineData(1, 360, 180, 180, 360)] // the first bonus doubles coins
    [InlineData(2, 720, 360, 180, 360)] // the second lights a card
    public void A_streak_of_bingos_pays_more(int streak, int paid, int undoubled, int unlit, int other)
    {
        using Play play = new(Design.With(
            ("bingo_streaks", """
                {"group": "int", "streak_bonuses_order": "list", "req_ml": "rule?"}
                {"id": 1, "group": 1, "streak_bonuses_order": [4, 7, 8]}
                """),
            ("bingo_room_boosts", """
                {"multiplier": "int", "4_card_item_multiplier": "int"}
                {"id": 1, "multiplier": 1, "4_card_item_multiplier": 2}
                """),
            ("new_player", Design.Row(90, "bingo_streaks", "5", $$"""{"type": 1, "start_time": 1, "end_time": 2000000000, "current_streak": {{streak}}}""")),
            ("bingo_room_odds", """{"like": 1, "id": 90, "bingos": [0, 0, 100], "items": {}}"""),
            ("bingo_rooms", """{"like": 1, "id": 91, "bingo_room_odds": 90}""")));
        int fire = 0;
        play.Ask(done => _ = new Server.BingoGameBegin(2, 91, 2, after: begun =>
        {
            // Without a card on fire this is 0, so payouts[fire] is then simply the first card and
            // payouts[1 - fire] the second.
            fire = Values.IntOrZero(begun.parsed!.GetValueOrDefault("fire_card"));
            done();
        }));
        play.Host.Run(20);
        ServerRequest? reply = null;
        // Both cards call themselves the fire card. With a streak of 2 one still gets 720 and the
        // other 360, which shows that the flags sent here decide nothing.
        List<Map> cards = [new() { ["bingos"] = 2, ["card_num"] = 0, ["is_fire_card"] = true }, new() { ["bingos"] = 2, ["card_num"] = 1, ["is_fire_card"] = true }];
        play.Ask(done => _ = new Server.BingoGameEnd(2, 91, cards, 9, 0, false, true, false, false, 0, 0, 0, 0, 0, 0, 1, 0, after: request =>
        {
            reply = request;
            done();
        }));
        BingoPayoutResult[] payouts = [new(), new()];
        for (int i = 0; i < 2; i++)
            payouts[i].Deserialize((Map)((List<object?>)reply!.parsed!["bingos_per_ball_payout"]!)[i]!);
        // These are three stages of one card's pay, from last to first. With a streak of 2, the
        // fire makes 360 of 180, and the doubled coins make 720 of that.
        VexmorMLNode[] rules = [payouts[fire].payout, payouts[fire].preDoublePayout, payouts[fire].preFireCardPayout];
        Assert.Equal([paid, undoubled, unlit], rules.Select(static rule => (int)rule.target()));
        // The other card has its coins doubled but gets nothing from the fire: 360 with a streak
        // of 2, where the lit one has 720.
        Assert.Equal(other, (int)payouts[1 - fire].payout.target());
    }

    /// <summary>
    /// The chance is set to 0 or 1 in both grades, so that the outcome is certain and can be
    /// asserted in spite of its name.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void Whether_the_card_on_fire_has_a_bingo_is_a_matter_of_chance(int chance)
    {
        using Play play = new(Give.Allow(Design.With(Design.FourCards,
            ("bingo_streaks", """
                {"group": "int", "streak_bonuses_order": "list", "req_ml": "rule?"}
                {"id": 1, "group": 1, "streak_bonuses_order": [7]}
                """),
            ("new_player", Design.Row(90, "bingo_streaks", "5", """{"type": 1, "start_time": 1, "end_time": 2000000000, "current_streak": 1}""") + '\n' +
                Design.Row(91, "currencies", "1", """{"amount": 100000}""")),
            ("bingo_game_grades", $$"""
                {"fire_card_bingo_chance": "number"}
                {"id": 1, "fire_card_bingo_chance": {{chance}}}
                {"id": 2, "fire_card_bingo_chance": {{chance}}}
                """),
            ("bingo_room_odds", """{"like": 1, "id": 90, "bingos": [50, 50], "items": {}}"""),
            ("bingo_rooms", """{"like": 1, "id": 91, "bingo_room_odds": 90}"""))));
        // Weights of [50, 50] give a card no bingo or one with equal likelihood. A single round
        // could agree by luck, twenty hardly.
        for (int i = 0; i < 20; i++)
        {
            ServerRequest? begun = null;
            play.Ask(done => _ = new Server.BingoGameBegin(2, 91, 4, after: reply => { begun = reply; done(); }));
            int[] bingos = [.. Json.ParseList(Values.Text(begun!.parsed!["data"]))!.Select(static card => Values.Int(((Map)card!)["bingos"]))];
            // If the cards have 0, 1, 0, 0 bingos and the chance is 1, the second must be on fire.
            // If they have 0, 0, 0, 0, there is no card to pick, and the second condition lets the
            // round pass.
            Assert.True(bingos[Values.Int(begun.parsed["fire_card"])] == chance || !bingos.Contains(chance));
            play.Ask(static done => _ = new Server.BingoGameQuit(91, after: _ => done()));
            Give.Cell(play, "bingo_streaks", 5, "current_streak", 1); // who leaves a round loses it
        }
    }

    [Fact]
    public void A_round_that_begins_before_a_doubler_ends_has_double_experience()
    {
        using Play play = new(Give.Allow());
        Give.Cell(play, "payouts_milestones", Constants.PayoutsMilestones.PlayerLevel, "doubler_end_time", ServerTime.Now + 10);
        // The doubler has ten seconds left, and each round takes twenty. The first begins in time
        // and ends too late, which still counts; the second begins when the doubler is over.
        Assert.Equal([1, 0], [Doubler(), Doubler()]);

        // Plays one round from begin to end and gives the xp_doubler of the last reply. It moves
        // the clock on, so a second call finds a later time.
        int Doubler()
        {
            int doubler = 0;
            play.Ask(static done => _ = new Server.BingoGameBegin(2, 1, 1, after: _ => done()));
            play.Host.Run(20);
            play.Ask(done => _ = new Server.BingoGameEnd(2, 1, [new() { ["bingos"] = 0 }], 9, 0, false, false, false, false, 0, 0, 0, 0, 0, 0, 1, 0, after: reply =>
            {
                doubler = Values.Int(reply.parsed!["xp_doubler"]);
                done();
            }));
            return doubler;
        }
    }

    /// <summary>Once the picture was paid for, nobody could do anything with them.</summary>
    [Theory]
    [InlineData(0, true)]
    [InlineData(1, false)]
    public void Pieces_lie_on_the_cards_of_an_unfinished_episode(int claims, bool lie)
    {
        using Play play = new(Design.With(("new_player", Design.Row(90, "bingo_episodes", "1", $$"""{"claims": {{claims}}}""")),
            ("bingo_room_payouts", """{"like": 1, "id": 90, "puzzle_pieces_available": "1"}"""), ("bingo_rooms", """{"like": 1, "id": 91, "bingo_room_payouts": 90}""")));
        ServerRequest? begun = null;
        play.Ask(done => _ = new Server.BingoGameBegin(2, 91, 2, after: reply => { begun = reply; done(); }));
        // The cards come as text within the reply and have to be parsed once more. One card with a
        // piece is enough, and an empty list counts as no pieces.
        Assert.Equal(lie, Json.ParseList(Values.Text(begun!.parsed!["data"]))!.Cast<Map>().Any(static card => card["episode_items"] is List<object?> { Count: > 0 }));
    }
}
