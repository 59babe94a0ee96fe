using System.Globalization;
using System.Text;

namespace GameTests;

/// <summary>
/// Weeks in the life of a player, who comes every day, taps what the lobby shows, and plays a few rounds. The rounds are only told to the
/// server, with what it had granted; everything else happens on the screen.
/// </summary>
public sealed class DaysTests
{
    const int Coins = 1, Gems = 27, Day = 86400, Evening = 18 * 3600;

    /// <summary>What says yes to a window, the likeliest first.</summary>
    static readonly string[] Yes = ["claim", "collect", "take", "spin", "pull", "open", "continue", "done", "ok", "get"];

    /// <summary>What players do in windows that want more than a yes. A feature whose prizes need playing adds its own.</summary>
    static readonly Dictionary<Type, Action<HeadlessHost, MonoModal>> Games = new()
    {
        [typeof(ModalPinataParty)] = Break,
        [typeof(ModalPinataReward)] = Break,
    };

    static void Break(HeadlessHost host, MonoModal window)
    {
        for (int tap = 0; tap < 10 && Exists(window); tap++)
        {
            ((ModalPinata)window).tapThatPinata();
            host.Run(0.3f, 0.1f);
        }
    }

    /// <summary>Days in a plain run of the tests. Ask for more after changes to prices and gifts: RIDAR_DAYS=30, with RIDAR_REPORT=FILE for the figures.</summary>
    static readonly int Length = int.Parse(Environment.GetEnvironmentVariable("RIDAR_DAYS") ?? "4", CultureInfo.InvariantCulture);

    [Theory]
    [InlineData("now and then", 2, 2, 0)]
    [InlineData("every evening", 6, 3, 0)]
    [InlineData("all day", 20, 4, 0)]
    [InlineData("with days off", 8, 2, 3)]
    public void Every_day_brings_something_and_nobody_runs_dry(string who, int rounds, int cards, int missesEvery)
    {
        using Life life = new();
        StringBuilder report = new($"{who}: {rounds} rounds a day with {cards} cards\n");
        for (int day = 0; day < Length; day++)
        {
            if (missesEvery == 0 || day % missesEvery != missesEvery - 1)
            {
                life.Arrive();
                life.LookAround();
                for (int i = 0; i < rounds && life.PlayRound(cards); i++)
                    if (i % 5 == 4)
                        life.Arrive();
                life.Arrive();
                life.LookAround();
                report.Append(CultureInfo.InvariantCulture, $"day {day + 1,2}: level {Game.Me!.playerLevel,2}, episode {life.Episode}, {life.Rounds,3} rounds, {life.Amount(Coins),6} coins, {life.Amount(Gems),4} gems | {life.TakeIncome()}\n");
            }
            life.Leave(Day);
        }
        if (Environment.GetEnvironmentVariable("RIDAR_REPORT") is { } file)
            File.AppendAllText(file, report.Append('\n').ToString());
        Assert.True(life.Rounds >= Length * Math.Min(rounds, 4) / 2, report.ToString());
    }

    sealed class Life : IDisposable
    {
        readonly Play play = new();
        readonly SortedDictionary<string, int> income = [];
        readonly Random chance = new(5);
        int before;

        public Life()
        {
            Scene.Load("Game");
            play.Host.Until(static () => BootStrap.Complete);
            play.Host.Step(Evening);
            before = Amount(Coins);
            Game.Me!.getRowSet("currencies").getOrCreate(Coins).onUpdate += row =>
            {
                string why = MonoModal.OpenModals.LastOrDefault() is { } window and not ModalLobby ? window.GetType().Name : Last;
                income[why] = income.GetValueOrDefault(why) + row.getInt("amount") - before;
                before = row.getInt("amount");
            };
        }

        public int Rounds { get; private set; }
        public int Episode => Exchanges.GetRootNodes(Constants.ExchangeIds.Episodes).Count(static node => node.claimed) + 1;

        string Last
        {
            get
            {
                lock (play.Posts)
                    return play.Posts[^1];
            }
        }

        public int Amount(int currency) => Game.Me!.getRowSet("currencies").getOrCreate(currency).getInt("amount");

        public string TakeIncome()
        {
            string all = string.Join(", ", income.Select(static one => $"{one.Key} {one.Value:+0;-0}"));
            income.Clear();
            return all;
        }

        /// <summary>Taps what has an icon in the lobby, and takes what is there.</summary>
        public void LookAround()
        {
            foreach (SharedFeatureIconBase icon in MonoModal.OpenModals[0].Object.GetAllBelow<SharedFeatureIconBase>().Where(static icon => !icon.isIconLocked()).ToArray())
            {
                icon.tapOpenModal();
                GoOn(icon.Object.Name);
            }
        }

        public void Leave(int seconds) => play.Host.Step(seconds);

        /// <summary>Comes to the lobby, and says yes to all that is shown there.</summary>
        public void Arrive()
        {
            Game.loadContext(Constants.Contexts.Lobby);
            GoOn("the arrival");
        }

        /// <summary>Until the lobby lies open again.</summary>
        void GoOn(string from)
        {
            const int patience = 8;
            Dictionary<MonoModal, int> seen = [];
            for (int i = 0; ; i++)
            {
                play.Host.Run(0.5f, 0.1f);
                if (MonoModal.OpenModals is [ModalLobby] && Context.Get<LobbyMainQueue>() is { completed: true })
                    return;
                Assert.True(i < 600, $"after {from} there is no way through {string.Join(", ", MonoModal.OpenModals)}, step {Context.Get<LobbyMainQueue>()?.currentStep}");
                if (MonoModal.OpenModals.LastOrDefault() is { } window and not ModalLobby && !SharedLoadingScreenController.hasOpenScreen)
                {
                    seen[window] = seen.GetValueOrDefault(window) + 1;
                    if (seen[window] < patience && Games.TryGetValue(window.GetType(), out Action<HeadlessHost, MonoModal>? game))
                        game(play.Host, window);
                    else if (seen[window] < patience)
                        Agree(window);
                    else
                        play.Host.Press(Key.Escape);
                }
            }
        }

        void Agree(MonoModal window)
        {
            IEnumerable<Control> buttons = window.Object.GetAllBelow<Control>().Where(static control => control.Interactable && control.Object.IsLive);
            foreach (Control button in buttons.Where(static button => Yes.Contains(button.Object.Name)).OrderBy(static button => Array.IndexOf(Yes, button.Object.Name)).ToArray())
                try
                {
                    play.Host.Tap(button.Object);
                    return;
                }
                catch (InvalidOperationException error) when (error.Message.Contains("cannot be tapped"))
                {
                }
            play.Host.Press(Key.Escape);
        }

        /// <summary>In the best room that leaves coins for some more rounds; false without coins for any.</summary>
        public bool PlayRound(int cards)
        {
            ExchangeNode episode = Exchanges.GetRootNodes(Constants.ExchangeIds.Episodes).FirstOrDefault(static node => !node.claimed) ?? Exchanges.GetRootNodes(Constants.ExchangeIds.Episodes)[^1];
            ExchangeNode[] rooms = [.. episode.children.Where(static room => room.sequenceNumber > 0).OrderByDescending(static room => room.sequenceNumber)];
            for (int count = cards; count > 0; count--)
                foreach (ExchangeNode room in rooms)
                    if ((count == 1 && room == rooms[^1] || Amount(Coins) >= 60 * count * room.sequenceNumber * (room == rooms[^1] ? 2 : 8)) && Play(room.typeId, count))
                        return true;
            return false;
        }

        bool Play(int room, int cards)
        {
            ServerRequest? begin = null;
            play.Ask(done => _ = new Server.BingoGameBegin(Constants.ExchangeIds.BingoRooms, room, cards, after: reply =>
            {
                begin = reply;
                done();
            }));
            if (!begin!.wasSuccessful)
                return false;
            if (Game.Me!.getRowSet("power_ups").FirstOrDefault(static owned => owned.getInt("amount") > 0) is { } powerUp)
                play.Ask(done => _ = new Server.BingoPowerupUse(powerUp.getInt("type"), Constants.ExchangeIds.BingoRooms, false, after: _ => done()));
            play.Host.Step(90);
            List<Map> dealt = Json.ParseList(Values.Text(begin.parsed!["data"]))!.ConvertAll(static card => (Map)card!);
            List<int> bingos = dealt.ConvertAll(card => chance.Next(10) == 0 ? 0 : Values.Int(card["bingos"]));
            Shoot(room, bingos);
            List<Map> results = [.. dealt.Zip(bingos, static (card, bingos) => new Map
            {
                ["bingos"] = bingos,
                ["items"] = (card["items"] as Map ?? []).ToDictionary(static item => item.Key, static item => ((Map)item.Value!)["amount"]),
            })];
            play.Ask(done => _ = new Server.BingoGameEnd(Constants.ExchangeIds.BingoRooms, room, results, 9 * cards, cards, false, false, false, false, 0, 0, 0, 0, 0, 0, 1, 0, after: _ => done()));
            Rounds++;
            return true;
        }

        /// <summary>A lucky shot when half of the cards are still without a bingo, with the best ball that there is.</summary>
        void Shoot(int room, List<int> bingos)
        {
            if (bingos.Count(static won => won == 0) * 2 < bingos.Count || bingos.TrueForAll(static won => won > 0))
                return;
            ServerRequest? shot = null;
            void Shot(ServerRequest reply) => shot = reply;
            bool hasBall(int type) => Game.Me!.getRowSet("expirables").Any(ball => ball.getInt("type") == type && ball.getInt("expiry") > ServerTime.Now);
            int ball = hasBall(3) ? 3 : hasBall(2) ? 2 : 0;
            play.Ask(done =>
            {
                void After(ServerRequest reply)
                {
                    Shot(reply);
                    done();
                }
                _ = ball > 0 ? new Server.ExpirablesGolfBallExchange(ball, after: After)
                    : BingoAdditionalDaubs.IsFree ? (ServerBase.ServerCommand)new Server.LogFreeLuckyShotUsed(after: After)
                    : new Server.BingoGameAdditionalDaubs(room, 0, 1, after: After);
            });
            if (shot!.wasSuccessful && shot.parsed!["bingos"] is List<object?> won)
                for (int card = 0; card < bingos.Count; card++)
                    bingos[card] = Math.Max(bingos[card], Values.Int(won[card]));
        }

        public void Dispose() => play.Dispose();
    }
}
