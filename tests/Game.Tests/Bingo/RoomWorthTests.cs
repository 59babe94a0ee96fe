/*
 * Checks prices and payouts by their relations, so that the tables may change as long as these
 * hold. Two tests compare amounts that are looked up: a login gift before and after the economy
 * level rises, and each room with the next one of the same place. The third has a CodePlayer play
 * whole rounds: PlayRound turns the coins of one round into a Worth, the rounds of a room are
 * added up, and the return has to lie in a band that narrows as more rounds are played. Each room
 * gets its own Play, seeded with the room's number.
 */
using System.Globalization;
using System.Text;

namespace GameTests;

/// <summary>What rooms, shots and gifts are worth to a player.</summary>
public class RoomWorthTests
{
    const int EventRooms = 22;

    [Fact]
    public void Gifts_grow_with_the_best_boost_and_never_shrink()
    {
        using Play play = new(Give.Allow(Design.With(("new_player", """
            {"id": 90, "row_set": "payouts_milestones", "key": "1", "data": {"claims": 3, "last_claim_target": 150}}
            {"id": 91, "row_set": "currencies", "key": "2", "data": {"amount": 230}}
            """.Replace("\n    ", "\n").Trim()))));
        // Looks the multiplier up at each call, so the same payout row gives another amount once
        // the economy level has changed.
        int Gift() => (int)TypeSelect.Select("payouts_login", 1)!.getVXM("payout_ml", Helpers.GetEconomyMultiplier("daily_reward_payout_multiplier")).target();
        int first = Gift();
        play.Ask(done => _ = new ServerBase.PayoutsMilestonesClaim(1, 230, _ => done()));
        Assert.Equal(2, Game.Me!.personal.getInt("economy_level"));
        int second = Gift();
        // At least one coin more, so the cast to int can't hide a gift that stayed the same, and
        // at most double.
        Assert.InRange(second, first + 1, 2 * first);

        // Takes the claims back to zero on the server. GetMe then brings the new state, and both
        // level and gift have to stay as they were.
        Give.Cell(play, "payouts_milestones", 1, "claims", 0);
        play.Host.Step(86400);
        play.Ask(done => _ = new ServerBase.GetMe(_ => done()));
        Assert.Equal((2, second), (Game.Me.personal.getInt("economy_level"), Gift()));
    }

    /// <summary>In each episode and event. For its price none pays less than half of that.</summary>
    [Fact]
    public void Every_boost_costs_and_pays_more_than_the_one_below()
    {
        using Play play = new();
        // Only rooms with a positive sequence count. GroupBy keeps the order of the sort, so each
        // pair is a room and the next one up under the same parent; a place with a single room
        // gives no pair.
        foreach (string table in (string[])["bingo_rooms", RoundCost.EventRooms])
            foreach (IGrouping<int, TypeRow> place in TypeSelect.Select(table)!.rows.Where(static room => room.getInt("node_sequence") > 0)
                         .OrderBy(static room => room.getInt("node_sequence")).GroupBy(static room => room.getInt("parent_node")))
                foreach ((TypeRow room, TypeRow better) in place.Zip(place.Skip(1)))
                {
                    double[] figures = Figures(table, better), below = Figures(table, room);
                    Assert.All(figures.Zip(below), figure => Assert.True(figure.First > figure.Second, $"{table} {better.id}: {figure.First} after {figure.Second}"));
                    // The last figure over the first is the payout of a bingo for each coin of the
                    // price. If a room pays 50 for 100, the next one at 300 has to pay more than
                    // 75.
                    Assert.True(figures[^1] / figures[0] > 0.5 * below[^1] / below[0], $"{table} {better.id}: {figures[^1]} for {figures[0]}");
                }

        static double[] Figures(string table, TypeRow room) =>
        [
            RoundCost.Of(RuleWorld.Instance, table, room.id, 1, RoundBoost.Of(room)).target(), RoundCost.OfShot(RuleWorld.Instance, room, 0, 1).target(),
            TypeSelect.Select("bingo_room_payouts", room.getInt("bingo_room_payouts"))!.getVXM("payout_per_bingo", 1).target(),
        ];
    }

    /// <summary>Everything open, coins without end, and nothing in stock.</summary>
    static readonly Func<GameServer.ServerOptions, GameServer.ServerOptions> Rich = Design.With(Design.FourCards,
        ("event_themes", """{"like": 4, "id": 91, "minigame_prefab": ""}"""), ("new_player", string.Join('\n',
    [
        .. Enumerable.Range(1, 5).Select(static episode => Design.Row(900 + episode, "bingo_episodes", $"{episode}", """{"claims": 1}""")),
        .. Enumerable.Range(2, 8).Select(static powerup => Design.Row(920 + powerup, "power_ups", $"{powerup}", """{"amount": 0}""")),
        Design.Row(910, "payouts_milestones", "1", """{"claims": 4}"""),
        Design.Row(911, "currencies", "1", """{"amount": 100000000}"""),
        Design.Row(912, "stats", "lucky_shot_used", """{"c": 1}"""),
        Design.Row(913, "event_bingo_groups", "4", """{"start_time": 1, "end_time": 2000000000, "theme": 91}"""),
        Design.Row(914, "feature_unlocks", "7", """{"claims": 1}"""),
    ])));

    /// <summary>
    /// One of each episode and each boost, and one of an event, with the least that each has to return. The highest is for high stakes, and events have
    /// a game that isn't played here.
    /// </summary>
    static readonly (int Exchange, int Room, double Least)[] Rooms =
        [(2, 1, 0.8), (2, 12, 0.8), (2, 23, 0.8), (2, 34, 0.8), (2, 45, 0.8), (2, 56, 0.5), (EventRooms, 4, 0.55)];

    /// <summary>Rounds in each room in a plain run of the tests. Ask for more after changes to odds and prices: RIDAR_ROUNDS=300, with RIDAR_REPORT=FILE for the figures.</summary>
    static readonly int Rounds = int.Parse(Environment.GetEnvironmentVariable("RIDAR_ROUNDS") ?? "24", CultureInfo.InvariantCulture);

    static int Coins => Game.Me!.getRowSet("currencies").getOrCreate(1).getInt("amount");

    /// <summary>Coins spent and won, with what lucky shots cost and brought apart from the rest.</summary>
    record struct Worth(double Price, double Won, double ShotPrice = 0, double ShotWon = 0)
    {
        /// <summary>
        /// Worked out from the sums, so after adding rounds the dear ones weigh more: 50 back from
        /// 100 and 300 from 300 give 350 / 400 = 0.875, not 0.75.
        /// </summary>
        public readonly double Return => Won / Price;
        /// <summary>
        /// Without any shot this is 0 / 0, which is NaN for doubles, and no comparison in IsBetween
        /// holds for that.
        /// </summary>
        public readonly double OfShots => ShotWon / ShotPrice;

        public static Worth operator +(Worth one, Worth other) => new(one.Price + other.Price, one.Won + other.Won, one.ShotPrice + other.ShotPrice, one.ShotWon + other.ShotWon);
    }

    /// <summary>The game, played by code to the end of each round. Who buys power-ups for each gets a little less back.</summary>
    [Theory]
    [InlineData(1, false)]
    [InlineData(4, false)]
    [InlineData(2, true)]
    [InlineData(4, true)]
    public void Each_room_returns_a_little_less_than_it_costs(int cards, bool powerups)
    {
        // The band is widened by luck over the root of the tries. With 24 rounds of one card that
        // is 3 / √24 = 0.61, so a least of 0.8 becomes 0.19 and the most 1.66; 300 rounds of four
        // cards leave only 0.09.
        const double most = 1.05, ofPowerups = 0.1, leastOfShots = 0.6, mostOfShots = 1.2, luck = 3; // so many times what a single card or shot differs
        StringBuilder report = new();
        List<string> wrong = [];
        double ofShots = 0; // a single room has too few of them
        foreach ((int exchange, int room, double least) in Rooms)
        {
            using Play play = new(options => Rich(options) with { Seed = room });
            // All zeros, which is the neutral start for the sum.
            Worth here = default;
            for (int i = 0; i < Rounds; i++)
                here += PlayRound(play, exchange, room, cards, powerups);
            string shots = powerups ? "" : $", a shot {here.OfShots:0.00}";
            report.Append(CultureInfo.InvariantCulture, $"room {exchange,2}/{room,-2}, {cards} cards{(powerups ? " and power-ups" : "")}: ")
                .Append(CultureInfo.InvariantCulture, $"{here.Price / Rounds:0} coins a round, which return {here.Return:0.00}{shots}\n");
            // The mean over the rooms, each with the same weight however many shots it had.
            ofShots += here.OfShots / Rooms.Length;
            if (!IsBetween(least - (powerups ? ofPowerups : 0), here.Return, most, Rounds * cards))
                wrong.Add($"{exchange}/{room}");
        }
        // With power-ups PlayRound takes no shots, so there is nothing to judge.
        if (!powerups && !IsBetween(leastOfShots, ofShots, mostOfShots, Rounds * Rooms.Length))
            wrong.Add("shots");
        if (Environment.GetEnvironmentVariable("RIDAR_REPORT") is { } file)
            File.AppendAllText(file, report.ToString());
        // Comes after all rooms and after the report is written, so a failure shows the figures of
        // the good rooms as well.
        Assert.True(wrong.Count == 0, $"{string.Join(", ", wrong)}\n{report}");

        static bool IsBetween(double least, double found, double most, int tries) =>
            found >= Math.Max(0.1, least - luck / Math.Sqrt(tries)) && found <= most + luck / Math.Sqrt(tries);
    }

    /// <summary>
    /// Plays one round from payment to payout. Shots and power-ups exclude each other here, so that
    /// the price of power-ups stays in the price of the round and that of shots can be told apart.
    /// </summary>
    static Worth PlayRound(Play play, int exchange, int room, int cards, bool powerups)
    {
        // Read before the round begins, because the cards are paid for at the beginning.
        int before = Coins;
        ServerRequest? begin = null;
        play.Ask(done => _ = new Server.BingoGameBegin(exchange, room, cards, after: reply =>
        {
            begin = reply;
            done();
        }));
        using CodePlayer player = new(play, Exchanges.Get(exchange).getNode(room)!, begin!) { Shots = powerups ? 0 : 1, UsesPowerups = powerups };
        List<BingoCard> open = [];
        // Has to be attached before Run. It notes the cards without a bingo at the moment the
        // lucky shots start, since a bingo on one of these can only come from a shot.
        player.State.onStateChanged += (state, _) =>
        {
            if (state is BingoState.StateAdditionalDaubs)
                open.AddRange(player.Cards.bingoCards.Where(static card => card.totalBingoCount == 0));
        };
        player.Run();
        double won = player.Info.totalPostGamePayout.Where(static paid => paid is { rowSet: "currencies", rowKey: "1" }).Sum(static paid => paid.target());
        double shotWon = player.Info.bingosClaimed.Where(bingo => open.Contains(bingo.bingoCard)).Sum(player.Info.getCoinsOfBingo);
        double shotPrice = player.Info.luckyShotsUsed * player.Info.additionalDaubsCost(0).target();
        // The price is what is missing after the winnings are taken out again. From 1000 coins,
        // with cards for 120, a shot for 30 and 90 won, 940 are left: 1000 + 90 - 940 - 30 = 120.
        return new(before + won - Coins - shotPrice, won - shotWon, shotPrice, shotWon);
    }
}
