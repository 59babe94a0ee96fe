using System.Diagnostics;

namespace GameTests;

public class RoundTests
{
    const int EventRooms = 22;

    static readonly (int Exchange, int Room)[] Rooms = [(2, 1), (2, 2), (2, 3), (2, 126), (EventRooms, 1)];

    /// <summary>Rounds in a plain run of the tests. Ask for more after changes to the generator: RIDAR_ROUNDS=2000.</summary>
    static readonly int Count = int.Parse(Environment.GetEnvironmentVariable("RIDAR_ROUNDS") ?? "200");

    static int Coins => Game.Me!.getRowSet("currencies").getOrCreate(1).getInt("amount");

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

    static List<int> Granted(ServerRequest begin) => Json.ParseList(Values.Text(begin.parsed!["data"]))!.ConvertAll(card => Values.Int(((Map)card!)["bingos"]));

    /// <summary>What the player sees is what the server has stored.</summary>
    static void AgreeOnCoins(Play play)
    {
        int here = Coins;
        play.Ask(done => _ = new ServerBase.GetMe(_ => done()));
        Assert.Equal(here, Coins);
    }

    [Fact]
    public void Cards_get_what_the_server_decided_and_it_is_paid_once()
    {
        using var play = new Play();
        int bingos = 0;
        for (int i = 0; i < Count; i++)
        {
            (int exchange, int id) = Rooms[i % Rooms.Length];
            int cards = 1 + i / Rooms.Length % 4;
            string what = $"round {i}, room {exchange}/{id}, {cards} cards";
            ServerRequest begin = Begin(play, exchange, id, cards);
            Assert.True(begin.wasSuccessful, $"{what}: code {begin.code}");
            int before = Coins;
            using CodePlayer player = new(play, Exchanges.Get(exchange).getNode(id)!, begin);
            player.Run();

            Assert.Equal(Enumerable.Range(1, 75), player.Generator.ballNumbers.Order());
            Assert.True(player.GotMoreBalls || player.Caller.numBallsCalled <= player.Generator.ballsCalledBeforeGameEnd, $"{what}: {player.Caller.numBallsCalled} balls");
            List<int> granted = Granted(begin);
            for (int card = 0; card < cards; card++)
            {
                BingoCard played = player.Cards.bingoCards[card];
                Assert.True(player.GotMoreBalls || granted[card] == played.bingosClaimed, $"{what}, card {card}: {played.bingosClaimed} bingos, {granted[card]} granted");
                int[] numbers = [.. played.cells.Select(static cell => cell.number).Where(static number => number > 0)];
                Assert.Equal(numbers.Length, numbers.Distinct().Count());
                Assert.All(played.cells, static cell => Assert.True(cell.number <= 0 || (cell.number - 1) / 15 == cell.column));
                bingos += played.bingosClaimed;
            }
            int paid = (int)Math.Round(player.Info.totalPostGamePayout().target());
            Assert.True(before + paid == Coins, $"{what}: {before} + {paid} is not {Coins}");
        }
        Assert.True(bingos > Count / 2);
        AgreeOnCoins(play);
    }

    public static TheoryData<string> Players => ["late", "dreamy", "cheat", "quitter", "busy", "lucky", "all"];

    [Theory]
    [MemberData(nameof(Players))]
    public void Every_player_reaches_the_end(string kind)
    {
        using var play = new Play();
        bool all = kind == "all";
        for (int i = 0; i < Count / 4; i++)
        {
            (int exchange, int id) = Rooms[i % Rooms.Length];
            ServerRequest begin = Begin(play, exchange, id, 1 + i % 4);
            if (!begin.wasSuccessful)
                break; // out of coins: this player doesn't win enough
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

            bool quit = player.State.state is BingoState.StateQuit;
            Assert.Equal(quit, player.Info.bingoGameEndResult == null);
            if (kind is "late" or "dreamy" or "cheat" or "quitter" && !player.GotMoreBalls)
                Assert.All(player.Cards.bingoCards.Zip(Granted(begin)), card => Assert.True(card.First.bingosClaimed <= card.Second, $"round {i}: {card.First.bingosClaimed} bingos, {card.Second} granted"));
            if (kind is "late" or "dreamy" or "cheat" or "quitter")
                Assert.Equal(before + (quit ? 0 : (int)Math.Round(player.Info.totalPostGamePayout().target())), Coins);
        }
        AgreeOnCoins(play);
    }

    [Fact]
    public void Nothing_is_paid_twice_when_the_server_goes_away_in_the_middle()
    {
        string? cut = null;
        using var play = new Play(options => options with { AlterReply = (command, reply) => command == cut && (cut = null) == null ? null : reply });
        foreach (string command in (string[])["BingoGameBegin", "BingoGameEnd", "BingoGameAdditionalDaubs", "LogFreeLuckyShotUsed"])
        {
            int start = Coins;
            cut = command;
            ServerRequest begin = Begin(play, 2, 1, 2);
            Assert.Equal(start - 20, Coins);
            using CodePlayer player = new(play, Exchanges.Get(2).getNode(1)!, begin) { Shots = 1 };
            player.Run();
            Assert.True(player.Info.bingoGameEndResult!.wasSuccessful);
            AgreeOnCoins(play);
        }
    }

    [Fact]
    public void A_round_that_the_server_no_longer_knows_pays_nothing()
    {
        using var play = new Play();
        ServerRequest begin = Begin(play, 2, 1, 1);
        int before = Coins;
        play.Ask(done => _ = new Server.BingoGameQuit(1, after: _ => done()));
        using CodePlayer player = new(play, Exchanges.Get(2).getNode(1)!, begin);
        InvalidOperationException told = Assert.Throws<InvalidOperationException>(player.Run);
        Assert.Contains("did not accept the round", told.Message);
        player.Run();
        Assert.False(player.Info.bingoGameEndResult!.wasSuccessful);
        Assert.Equal(before, Coins);
    }

    [Fact]
    public void A_full_round_is_made_within_a_frame()
    {
        using var play = new Play();
        List<double> times = [];
        for (int i = 0; i < 100; i++)
        {
            (int exchange, int id) = Rooms[i % Rooms.Length];
            ServerRequest begin = Begin(play, exchange, id, 4);
            if (!begin.wasSuccessful)
                break;
            long start = Stopwatch.GetTimestamp();
            using CodePlayer player = new(play, Exchanges.Get(exchange).getNode(id)!, begin);
            play.Host.Step();
            Assert.NotEmpty(player.Cards.bingoCards);
            if (i > 0) // the first one waits for its code to be compiled
                times.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }
        times.Sort();
        Assert.True(times[times.Count * 98 / 100] < 33, $"the slowest rounds took {string.Join(", ", times.TakeLast(5))} ms");
        TestContext.Current.SendDiagnosticMessage("A round with four cards: median {0:0.0} ms, longest {1:0.0} ms", times[times.Count / 2], times[^1]);
    }
}
