/*
 * Tests the dice climb that follows a round, from its rules to its window and the server's
 * bookkeeping. Bingos wait in a row as plays, with the price they are worth; VantorelsStart gives
 * a climb its dice and VantorelsEnd pays it and frees the row for the next. The tests put such a
 * row in the new player's data, or fill it by a round, and compare the coins with what Climb and
 * Mountain work out from the same dice. A simulation at the end checks how much of a round's price
 * comes back.
 */
using GameServer;

namespace GameTests;

/// <summary>The mountain that the bingos of a round lead up.</summary>
public class ClimbTests
{
    /// <summary>
    /// Bingos that are won but not yet climbed, at a price of 340, and 100 gems to buy a throw
    /// with.
    /// </summary>
    static (string, string) Waiting(int bingos) => ("new_player",
        Design.Row(280900, "event_bingo_groups", "4", $$"""{"theme": 4, "plays": {{bingos}}, "price": 340, "boost": 1}""") + '\n' +
        Design.Row(280901, "currencies", "27", """{"amount": 100}"""));

    static VexmorRow Coins => Game.Me!.getRowSet("currencies").getOrCreate(1);

    static ModalEventMinigameVantorels1 Open()
    {
        _ = ModalEventMinigameBase.Make("modal_event_minigame_vantorels", null, null, 1, canUserClose: true);
        // The last one is the newest, in case a window that was closed before is still in the
        // list.
        return MonoModal.OpenModals.OfType<ModalEventMinigameVantorels1>().Last();
    }

    /// <summary>Taps what there is to tap until the window is closed: retries what failed, buys what is sold, takes what was won.</summary>
    /// <returns>How many free rolls it said there were at first, and what one more would cost.</returns>
    static (int? Rolls, int Price) PlayToEnd(Play play, ModalEventMinigameVantorels1 climb, Action? watch = null)
    {
        // Keeps the first number shown, as it counts down with the throws, while price takes
        // whatever was shown last.
        int? rolls = null;
        int price = 0;
        play.Host.Until(() =>
        {
            watch?.Invoke();
            // Checked before the list of windows is used, because that may be empty once the climb
            // is gone.
            if (climb.Object.IsDestroyed)
                return true;
            // Only the topmost window gets a tap in a pass, so a question or a prize is dealt with
            // before the climb below it goes on.
            switch (MonoModal.OpenModals[^1])
            {
                case ModalConfirm question: question.tapYes(); break;
                case ModalItemsReceived won: won.tapClaim(); break;
                case ModalEventMinigameVantorels1 { isInteractable: true }:
                    if (climb.Object.Find("dieArea/free") is { IsLive: true } free)
                        rolls ??= Promise.NumberAt(free);
                    if (climb.Object.Find("dieArea/gem/price") is { IsLive: true } more)
                        price = Promise.NumberAt(more);
                    // The same tap throws a free die or, when those are used up, buys the one
                    // whose price was just read.
                    climb.tapDice();
                    break;
            }
            return false;
        }, within: 200);
        return (rolls, price);
    }

    /// <summary>
    /// The summit is 12. From 11 a 4 would lead to 15, so the player stays and no landing is added;
    /// a 1 then reaches 12. With 3 bingos the climb already ends at 11 with a jackpot and the 1 is
    /// ignored, as is the third 6 after 6 and 12 with 4 bingos.
    /// </summary>
    [Theory]
    [InlineData(3, new[] { 4, 5 }, new[] { 4, 9 }, false)]
    [InlineData(3, new[] { 6, 5, 1 }, new[] { 6, 11 }, true)]
    [InlineData(1, new[] { 6, 5, 4 }, new[] { 6, 11 }, false)]
    [InlineData(1, new[] { 6, 5, 4, 1 }, new[] { 6, 11, 12 }, true)]
    [InlineData(4, new[] { 6, 6, 6 }, new[] { 6, 12 }, true)]
    public void Throws_past_the_summit_count_for_nothing_and_a_jackpot_ends_the_climb(int bingos, int[] dice, int[] landings, bool jackpot)
    {
        Climb climb = new Climb(12, bingos).Throw(dice);
        Assert.Equal(landings, climb.landings);
        Assert.Equal(jackpot, climb.isJackpot);
    }

    /// <summary>Every command is refused once and its reply lost once. Who leaves does so after the first throw, and finds the same dice.</summary>
    [Theory]
    [InlineData(1, false)]
    [InlineData(1, true)]
    [InlineData(4, true)]
    public void A_climb_is_paid_once_whatever_goes_wrong(int bingos, bool leaves)
    {
        // Add is true only the first time, so each set lets its failure happen once for a command
        // and the repeat go through.
        HashSet<string> refused = [], lost = [];
        List<List<int>> dice = [];
        int bought = 0;
        static bool IsOfClimb(string command) => command.StartsWith("Vantorels", StringComparison.Ordinal);
        using var play = new Play(options => Design.With(Waiting(bingos))(options) with
        {
            Refuses = command => IsOfClimb(command) && refused.Add(command),
            AlterReply = (command, reply) =>
            {
                Map told = Json.ParseMap(reply)!;
                // Refusals pass unchanged, so only the reply to a command that the server has
                // carried out is lost. The repeat must then not pay or throw again.
                if (!IsOfClimb(command) || told.GetValueForKey("code", 0) != ReplyCode.Success)
                    return reply;
                // Noted before the reply may be lost, so the list also holds dice that the client
                // never received.
                if (told.ContainsKey("dice_rolls"))
                    dice.Add(told.GetList<int>("dice_rolls"));
                // The previous value is the default, so replies without this key leave the bought
                // die as it was.
                bought = told.GetValueForKey("vantorels_gem_dice_roll", bought);
                return lost.Add(command) ? null : reply;
            },
        });
        play.MakeLayers();
        int before = Coins.getInt("amount");
        ModalEventMinigameVantorels1 climb = Open();
        if (leaves)
        {
            play.Host.Until(() =>
            {
                (MonoModal.OpenModals[^1] as ModalConfirm)?.tapYes();
                // A second list of dice means that the lost reply was asked for again. Only then
                // can the window throw.
                return dice.Count > 1 && climb.isInteractable;
            });
            play.Host.Run(5);
            climb.tapDice();
            play.Host.Run(1);
            climb.close();
            Assert.True(ModalEventMinigameVantorels1.isWaiting);
            climb = Open();
        }
        (int? rolls, int price) = PlayToEnd(play, climb);
        // A reopened window starts over with the full number of free rolls, although one was
        // thrown before it was closed.
        Assert.Equal(dice[0].Count, rolls);
        // The server keeps the dice it has thrown, so leaving or asking again can't bring better
        // ones.
        Assert.All(dice, thrown => Assert.Equal(dice[0], thrown));
        Climb way = new Climb(12, bingos).Throw(dice[0]);
        // A further throw is sold exactly when the free ones ended without a jackpot.
        Assert.Equal(!way.isJackpot, bought > 0);
        // Without a sale the price stays 0 and all 100 gems must still be there.
        Assert.Equal((bought > 0, 100 - price), (price > 0, Game.Me!.getRowSet("currencies").getOrCreate(Constants.Currencies.Gems).getInt("amount")));
        // The bought die continues the same climb, so it is added before the landings are summed.
        if (bought > 0)
            way.Throw(bought);
        // Each landing pays once. A command carried out twice, after its lost reply, would make
        // the difference too large.
        Assert.Equal(way.landings.Sum(step => Coin(Summit, step, bingos, 340)), Coins.getInt("amount") - before);
        Assert.False(ModalEventMinigameVantorels1.isWaiting);
        VexmorRow mine = Game.Me.getRowSet("event_bingo_groups").getOrCreate(Constants.EventBingoRoomGroups.Vantorels);
        Assert.Equal((0, 0, 0), (mine["bingos"], mine["dice"], mine["bought"])); // the next climb has its own
        // Makes sure that both commands really went through a lost reply; otherwise the test would
        // pass without trying it.
        Assert.Superset(new HashSet<string> { "VantorelsStart", "VantorelsEnd" }, lost);
    }

    /// <summary>The round's own coins are counted when its results are seen.</summary>
    [Fact]
    public void What_a_climb_wins_after_a_round_is_added_to_what_there_was_before()
    {
        using var player = new RoomPlayer(EventRoundTests.Events(Constants.EventBingoRoomGroups.Vantorels)) { Skips = true };
        player.Enter(Constants.EventBingoRoomGroups.Vantorels, 2, Constants.ExchangeIds.EventBingoRooms);
        player.PlayTo<BingoState.StateBeforePostGame>();
        player.Host.Until(static () => RoomPlayer.Open<ModalEventMinigameVantorels1>() != null, within: 60);
        // The balance before the round ended and the coins the round itself won are kept apart,
        // because the counter must leave out the latter for now.
        int before = BingoGameInfo.playerBalancesBeforeGameEnd!.tokenBalance, paid = BingoGameInfo.playerBalancesBeforeGameEnd.tokensWon, won = 0;
        List<long> counted = [];
        // Runs in every pass of PlayToEnd, so it collects the values the counter shows on its way
        // up and leaves the final winnings in won.
        PlayToEnd(player.Play, RoomPlayer.Open<ModalEventMinigameVantorels1>()!, () =>
        {
            SharedInventory counter = InventoryBar.GetInstance().bingoTokenInventoryItem;
            if (counter.isVisible())
                counted.Add(counter.getDisplayedValue());
            won = Coins.getInt("amount") - paid - before;
        });
        // Both must be positive, or the range below couldn't tell the round's coins from the
        // climb's.
        Assert.True(paid > 0 && won > 0);
        // The counter begins without the round's coins and ends with the climb's winnings added,
        // never with paid.
        Assert.Equal((before, before + won), (counted.Min(), counted.Max()));
    }

    /// <summary>Nineteen bingos of cheap rounds wait, of which a climb that was left may have four.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Climbs_are_worth_what_the_rounds_have_cost_that_led_there(bool wasLeft)
    {
        // The waiting bingos are worth 40 each. The odds of the room give every card one bingo, so
        // its four cards add four bingos at the price of the new round.
        const int cheap = 40;
        using var play = new Play(EventRoundTests.Events(Constants.EventBingoRoomGroups.Vantorels,
            ("new_player", Design.Row(93, "event_bingo_groups", "4",
                $$"""{"plays": 19, "price": {{cheap}}, "boost": 1{{(wasLeft ? ", \"bingos\": 4, \"dice\": [1, 1]" : "")}}}""")),
            ("bingo_room_odds", """{"like": 1, "id": 91, "bingos": [0, 100], "items": {}}"""),
            ("event_bingo_rooms", """{"like": 4, "id": 91, "bingo_room_odds": 91}""")));
        int before = Coins.getInt("amount");
        play.Ask(done => _ = new Server.BingoGameBegin(Constants.ExchangeIds.EventBingoRooms, 91, 4, after: _ => done()));
        // The cost is measured from the balance, so the test doesn't depend on the price in the
        // design.
        int dear = before - Coins.getInt("amount");
        play.Host.Run(60);
        play.Ask(done => _ = new Server.BingoGameEnd(Constants.ExchangeIds.EventBingoRooms, 91, [.. Enumerable.Range(0, 4).Select(static _ => new Map { ["bingos"] = 1 })],
            20, 0, false, false, false, false, 0, 0, 0, 0, 0, 0, 1, 0, after: _ => done()));
        VexmorRow climb = Game.Me!.getRowSet("event_bingo_groups").getOrCreate(Constants.EventBingoRoomGroups.Vantorels);
        if (wasLeft)
        {
            // A climb under way keeps its own price, and the new bingos are mixed in only when it
            // has ended.
            Assert.Equal(cheap, climb.getInt("price"));
            play.Ask(done => _ = new Server.VantorelsEnd(1, 4, after: _ => done()));
        }
        int waiting = wasLeft ? 15 : 19;
        // The price is an average weighted by bingos. If the round had cost 100, 15 waiting ones
        // would give (600 + 400) / 19, rounded to 53. The 4.0 keeps the division from dropping the
        // fraction.
        Assert.Equal((waiting + 4, (int)Math.Round((waiting * cheap + 4.0 * dear) / (waiting + 4))), (climb.getInt("plays"), climb.getInt("price")));
        // With a round hardly dearer than 40 the average would be near 40 too and prove little.
        Assert.True(dear > 2 * cheap);
    }

    /// <summary>A new player has closed the window of their first climb, before or after its dice were thrown, and wins more bingos.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_first_climb_that_waits_loses_no_bingos(bool isThrown)
    {
        using var play = new Play(Design.With(
            ("new_player", Design.Row(93, "payouts_milestones", "1", """{"claims": 3}""") + '\n' +
                Design.Row(94, "ftue_vantorels", "1", $$"""{"plays": 3, "price": 40, "boost": 1{{(isThrown ? ", \"bingos\": 2, \"dice\": [1, 1]" : "")}}}""")),
            ("bingo_room_odds", """{"like": 1, "id": 91, "bingos": [0, 100], "items": {}}"""), ("bingo_rooms", """{"like": 1, "id": 91, "bingo_room_odds": 91}""")));
        play.Ask(done => _ = new Server.BingoGameBegin(Constants.ExchangeIds.BingoRooms, 91, 2, after: _ => done()));
        play.Host.Run(60);
        play.Ask(done => _ = new Server.BingoGameEnd(Constants.ExchangeIds.BingoRooms, 91, [.. Enumerable.Range(0, 2).Select(static _ => new Map { ["bingos"] = 1 })],
            20, 0, false, false, false, false, 0, 0, 0, 0, 0, 0, 1, 0, after: _ => done()));
        VexmorRow climb = Game.Me!.getRowSet("ftue_vantorels").getOrCreate(1);
        // Both cases hold 3 + 2 bingos. Dice already thrown fix the price at 40, while a climb not
        // yet begun takes on the average with the new round.
        Assert.Equal((5, isThrown), (climb.getInt("plays"), climb.getInt("price") == 40));
        int climbs = 0;
        // The balance is read again after each climb, so each has to pay something by itself.
        for (int coins = Coins.getInt("amount"); ModalEventMinigameVantorels1.isWaiting; climbs++, coins = Coins.getInt("amount"))
        {
            play.Ask(done => _ = new Server.VantorelsStart(2, 1, 4, after: _ => done()));
            play.Ask(done => _ = new Server.VantorelsEnd(2, 4, after: _ => done()));
            Assert.True(Coins.getInt("amount") > coins);
            Assert.False(Vantorels.isFTUEVantorelReady(inBingoGame: true)); // there is no other first one
        }
        // Five bingos take two climbs in both cases. The climb already thrown keeps its 2 and
        // leaves 3 for the second.
        Assert.Equal((2, 0), (climbs, climb.getInt("plays")));
    }

    static Mountain Summit => Mountain.Of(Ridar.RuleWorld.Instance, 1, 1)!;

    /// <summary>The coins that a step pays.</summary>
    static double Coin(Mountain mountain, int step, int bingos, double price) =>
        mountain.Payout(step, bingos, price).tokens.OfType<VexmorMLLeafCell>()
            .Where(static token => token is { rowSet: "currencies", rowKey: "1" }).Sum(static token => token.target());

    /// <summary>
    /// Opened with 0 bingos and set up for the time before a round, the window must let a tap on
    /// the dice pass without a request and still close by its button.
    /// </summary>
    [Fact]
    public void Before_a_round_the_mountain_can_be_looked_at_and_closed()
    {
        using var play = new Play();
        play.MakeLayers();
        _ = ModalEventMinigameBase.Make("modal_event_minigame_vantorels", null, null, 0, canUserClose: true, static game => game.setUpPregameVariables(1, 4));
        var climb = (ModalEventMinigameVantorels1)MonoModal.OpenModals.Single();
        play.Host.Run(3);
        climb.tapDice();
        play.Host.Run(1);
        play.Host.Tap(climb.Object.Find("close")!);
        play.Host.Until(static () => MonoModal.OpenModals.Count == 0);
        Assert.DoesNotContain("VantorelsStart", play.Posts);
    }

    /// <summary>By the number of cards: what the mountain pays of what a round in its rooms costs. Figures go to the test's output.</summary>
    [Theory]
    [InlineData(1, 0.1, 0.3)]
    [InlineData(4, 0.18, 0.32)]
    public void The_mountain_gives_back_a_part_of_the_price(int cards, double least, double most)
    {
        using var play = new Play();
        var design = new DesignTables(Path.Combine(AppContext.BaseDirectory, "content", "design"));
        DesignRow room = design["event_bingo_rooms"].First(static row => row.Int("parent_node") == 4);
        // Weights by the number of bingos on a card: the first is for none, the second for one,
        // and so on.
        List<int> odds = ((List<object?>)design["bingo_room_odds"][room.Int("bingo_room_odds")]!["bingos"]!).ConvertAll(Values.Int);
        double price = RoundCost.Of(Ridar.RuleWorld.Instance, RoundCost.EventRooms, room.Id, cards, 1).target(), paid = 0;
        Mountain mountain = Summit;
        // The fixed seed gives the same rounds in every run, so the result can't fall out of its
        // range by chance.
        var chance = new Random(7);
        const int rounds = 20_000;
        // Worked out once for all bingos and steps, as the payout rules would otherwise be
        // evaluated anew in 20,000 rounds. Both indexes start at 1, hence the extra row and
        // column.
        double[,] worth = new double[Mountain.MostBingos + 1, mountain.steps.Count + 1];
        for (int bingos = 1; bingos <= Mountain.MostBingos; bingos++)
            for (int step = 1; step <= mountain.steps.Count; step++)
                worth[bingos, step] = Coin(mountain, step, bingos, price);
        int jackpots = 0, summits = 0;
        for (int round = 0; round < rounds; round++)
        {
            int bingos = 0;
            for (int card = 0; card < cards; card++)
            {
                int at = chance.Next(odds.Sum());
                // Takes off one weight after the other until the draw falls below 0, and each
                // weight passed is a bingo. With weights 60, 30, 10 a draw of 75 leaves 15 after
                // the first and ends at the second: one bingo. A draw is less than the sum, so the
                // loop ends within the list.
                for (int count = 0; (at -= odds[count]) >= 0;)
                    bingos += ++count > 0 ? 1 : 0;
            }
            // Such a round wins nothing but still counts among the rounds by which the total is
            // divided, since its price was paid.
            if (bingos == 0)
                continue;
            bingos = Math.Min(bingos, Mountain.MostBingos);
            // Only free throws are simulated, so what bought ones add is not in the result. The
            // upper bound of Next is exclusive, which gives 1 to 6.
            Climb climb = new Climb(mountain.steps.Count, bingos).Throw(Enumerable.Range(0, Helpers.settingInt("vantorels_free_rolls")).Select(_ => chance.Next(1, 7)).ToList());
            paid += climb.landings.Sum(step => worth[bingos, step]);
            jackpots += climb.isJackpot ? 1 : 0;
            // A jackpot can also lie below the summit, so this counts only those at the last step
            // with the most bingos.
            summits += climb.isJackpot && bingos == Mountain.MostBingos && climb.position == mountain.steps.Count ? 1 : 0;
        }
        TestContext.Current.SendDiagnosticMessage($"{cards} cards for {price}: {paid / rounds / price:P1} back, " +
            $"a jackpot every {(double)rounds / jackpots:0.0} rounds, the ultra one every {(double)rounds / Math.Max(1, summits):0}");
        // The average paid for a round as a share of its price: 0.1 means that a tenth comes back.
        Assert.InRange(paid / rounds / price, least, most);
    }
}
