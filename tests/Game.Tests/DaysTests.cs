using System.Globalization;
using System.Text;

namespace GameTests;

/// <summary>
/// Weeks in the life of a player, who comes every day, taps what the lobby shows, and plays a few rounds, every other one of an event. The rounds
/// are only told to the server, with what it had granted; everything else happens on the screen.
/// </summary>
public sealed class DaysTests
{
    const int Coins = 1, Experience = 2, Gems = 27, Chips = 37, Tokens = 71, Day = 86400, Evening = 18 * 3600, MagnetBall = 2, CosmicBall = 3, Collected = 20, MostCards = 4;

    /// <summary>Rounds that the player has coins for before they buy power-ups; nobody spends on those what a day's rounds cost.</summary>
    const int Plenty = 12;

    /// <summary>
    /// Rounds to go. Most players have coins for 15 to 40 after their first week. With more than the one, coins mean nothing any more; with fewer than
    /// the other, they could soon only watch.
    /// </summary>
    const int Swimming = 60, Thirsty = 3;

    /// <summary>
    /// Days in a plain run of the tests. Ask for more after changes to prices and gifts: RIDAR_DAYS=30, with RIDAR_REPORT=FILE for the figures
    /// and RIDAR_WHO="all day" for one of the players. Luck moves them by ten rounds: RIDAR_SEED=2 is another life.
    /// </summary>
    static readonly int Length = Asked("RIDAR_DAYS", 4), Seed = Asked("RIDAR_SEED", 1);

    static int Asked(string name, int usual) => int.Parse(Environment.GetEnvironmentVariable(name) ?? $"{usual}", CultureInfo.InvariantCulture);

    [Theory]
    [InlineData("now and then", 2, 2, 0)]
    [InlineData("every evening", 6, 3, 0)]
    [InlineData("all day", 20, 4, 0)]
    [InlineData("with days off", 8, 2, 3)]
    [InlineData("misses no number and saves", 6, 4, 0)]
    public void Every_day_brings_something_and_nobody_runs_dry(string who, int rounds, int cards, int missesEvery)
    {
        if (Environment.GetEnvironmentVariable("RIDAR_WHO") is { } only && !who.Contains(only))
            return;
        using Life life = new(rounds) { Saves = who.EndsWith("saves") };
        StringBuilder report = new();
        bool isWell = true;
        Note($"{who}: {rounds} rounds a day with {cards} cards\n");
        for (int day = 0; day < Length; day++)
        {
            if (missesEvery == 0 || day % missesEvery != missesEvery - 1)
            {
                life.Arrive();
                life.LookAround();
                life.Shop();
                for (int i = 0; i < rounds && life.PlayRound(cards); i++)
                    if (i % 5 == 4)
                        life.Arrive();
                life.Arrive();
                life.LookAround();
                Note(string.Create(CultureInfo.InvariantCulture,
                    $"day {day + 1,2}: level {Game.Me!.playerLevel,2} with {life.Amount(Experience)}, episode {life.Episode}, {life.Rounds,3} rounds, " +
                    $"{life.Amount(Coins),6} coins, {life.Amount(Gems),4} gems, {life.Amount(Tokens),3} tokens, {life.Amount(Chips),3} chips, " +
                    $"{life.RoundsLeft,3:0} rounds to go | {life.TakeIncome()}\n"));
                isWell &= life.RoundsLeft is > Thirsty and < Swimming;
            }
            life.Leave(Day);
        }
        Assert.True(isWell && life.Rounds >= Length * Math.Min(rounds, 4) / 2, report.ToString());

        void Note(string line)
        {
            report.Append(line);
            if (Environment.GetEnvironmentVariable("RIDAR_REPORT") is { } file)
                File.AppendAllText(file, line);
        }
    }

    sealed class Life : IDisposable
    {
        readonly Play play = new(static options => options with { Seed = Seed });
        readonly SortedDictionary<string, int> income = [];
        readonly Random chance = new(4 + Seed);
        readonly int savings;

        /// <param name="rounds">A day.</param>
        public Life(int rounds)
        {
            savings = Math.Max(Plenty, rounds);
            Scene.Load("Game");
            play.Host.Until(static () => BootStrap.Complete);
            play.Host.Step(Evening);
            Follow(Coins, "");
            Follow(Gems, " gems");
        }

        /// <summary>Notes what brings and takes of it.</summary>
        void Follow(int currency, string unit)
        {
            int before = Amount(currency);
            Game.Me!.getRowSet("currencies").getOrCreate(currency).onUpdate += row =>
            {
                string why = (MonoModal.OpenModals.LastOrDefault() is { } window and not ModalLobby ? window.GetType().Name : Last) + unit;
                income[why] = income.GetValueOrDefault(why) + row.getInt("amount") - before;
                before = row.getInt("amount");
            };
        }

        /// <summary>Misses no number, and buys nothing in rounds.</summary>
        public bool Saves { get; init; }

        public int Rounds { get; private set; }

        /// <summary>How many the player has coins for, with all cards in the best room that they have opened.</summary>
        public double RoundsLeft => Amount(Coins) / (60.0 * MostCards * Game.Me!.personal.getInt("economy_level"));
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

        /// <summary>Taps what has an icon in the lobby, and takes what is there. The icon has told of it.</summary>
        public void LookAround()
        {
            foreach (SharedFeatureIconBase icon in MonoModal.OpenModals[0].Object.GetAllBelow<SharedFeatureIconBase>().Where(static icon => !icon.isIconLocked()).ToArray())
            {
                bool isDark = icon.alert is { IsLive: false };
                icon.tapOpenModal();
                play.Host.Run(1, 0.1f);
                Assert.False(isDark && MonoModal.OpenModals[^1].Object.GetAllBelow<Control>().Exists(static button => button.IsUsable && button.Object.Name == "claim"),
                    $"{icon.Object.Name} was dark, and there was something to claim.");
                play.ToLobby(icon.Object.Name);
            }
        }

        public void Leave(int seconds) => play.Host.Step(seconds);

        /// <summary>Comes to the lobby, and says yes to all that is shown there.</summary>
        public void Arrive()
        {
            Game.loadContext(Constants.Contexts.Lobby);
            play.ToLobby("the arrival");
        }

        /// <summary>In the best room that leaves coins for some more rounds, and with more cards than usual when there is plenty; false without coins for any.</summary>
        public bool PlayRound(int cards)
        {
            IReadOnlyList<ExchangeNode> episodes = Exchanges.GetRootNodes(Constants.ExchangeIds.Episodes);
            ExchangeNode episode = episodes.FirstOrDefault(static node => !node.claimed) ?? episodes[^1];
            return Rounds % 2 == 1 && Event is { } running && PlayRound(cards, running) || PlayRound(cards, episode);
        }

        static ExchangeNode? Event => !Helpers.IsFeatureUnlockClaimed(Constants.ExchangeNodeIds.FeatureUnlocks.EventRooms) ? null :
            Exchanges.GetRootNodes(Constants.ExchangeIds.EventBingoGroups).FirstOrDefault(static group => EventDoors.AreOpen(RuleWorld.Instance, group.typeRow, group.vexmorRow));

        bool PlayRound(int cards, ExchangeNode place)
        {
            ExchangeNode[] rooms = [.. place.children.Where(static room => room.sequenceNumber > 0).OrderByDescending(static room => room.sequenceNumber)];
            for (int count = MostCards; count > 0; count--)
                foreach (ExchangeNode room in rooms)
                {
                    int reserve = count > cards ? 2 * Plenty : room == rooms[^1] ? 2 : 8;
                    if ((count == 1 && room == rooms[^1] ||
                            RoundCost.Of(RuleWorld.Instance, room.typeTableName, room.typeId, count * reserve, room.sequenceNumber).canAfford()) && Play(room, count))
                        return true;
                }
            return false;
        }

        bool Play(ExchangeNode node, int cards)
        {
            (int exchange, int room) = (node.exchange.typeRow!.id, node.typeId);
            int price = Amount(Coins);
            ServerRequest begin = Ask(reply => new Server.BingoGameBegin(exchange, room, cards, after: reply));
            if (!begin.wasSuccessful)
                return false;
            price -= Amount(Coins);
            play.Host.Step(90);
            List<Map> dealt = Json.ParseList(Values.Text(begin.parsed!["data"]))!.ConvertAll(static card => (Map)card!);
            List<int> bingos = dealt.ConvertAll(card => !Saves && chance.Next(10) == 0 ? 0 : Values.Int(card["bingos"]) + Values.IntOrZero(card.GetValueOrDefault("more_bingos")));
            UsePowerups(bingos, isRich: !Saves && Amount(Coins) > savings * price, usesForABingo: exchange == Constants.ExchangeIds.EventBingoRooms ? 15 : 5);
            Shoot(room, bingos);
            List<Map> results = [.. dealt.Zip(bingos, static (card, bingos) => new Map
            {
                ["bingos"] = bingos,
                ["items"] = (card["items"] as Map ?? []).ToDictionary(static item => item.Key, static item => ((Map)item.Value!)["amount"]),
            })];
            play.Ask(done => _ = new Server.BingoGameEnd(exchange, room, results, 9 * cards, cards, false, false, false, false, 0, 0, 0, 0, 0, 0, 1, 0, after: _ => done()));
            _ = Ask(reply => new Server.PregameMilestonesClaim(Amount(Collected), after: reply));
            Rounds++;
            if (exchange == Constants.ExchangeIds.EventBingoRooms)
                PlayGame(node.parent!);
            return true;
        }

        /// <summary>What follows a round of an event: its game, when there is something to play with, and its picture, when that is complete.</summary>
        void PlayGame(ExchangeNode running)
        {
            EventGamePlayer game = new(play, running.typeId);
            if (game.HasPlays)
            {
                game.Open(0);
                game.Play();
            }
            if (EventPuzzles.Current(running) is { } picture && picture.isClaimable())
                Assert.True(Ask(reply => picture.claim(onAfterProcess: new(reply))).wasSuccessful);
        }

        /// <summary>
        /// The round offers some, of those that the player has, or else for coins, which only the rich pay. Some may bring a card another bingo,
        /// if the server believes it. In events, where a bingo pays more, few do.
        /// </summary>
        void UsePowerups(List<int> bingos, bool isRich, int usesForABingo)
        {
            const int wildDaub = 5, most = 3;
            for (int i = 0; i <= bingos.Count; i++)
            {
                VexmorRow? owned = Game.Me!.getRowSet("power_ups").FirstOrDefault(static row => row.getInt("amount") > 0);
                if (owned == null && !isRich)
                    return;
                if (Ask(reply => new Server.BingoPowerupUse(owned?.getInt("type") ?? wildDaub, Constants.ExchangeIds.BingoRooms, owned == null, after: reply))
                        .wasSuccessful && chance.Next(usesForABingo) == 0)
                {
                    int card = chance.Next(bingos.Count);
                    bingos[card] = Math.Min(most, bingos[card] + 1);
                }
            }
        }

        /// <summary>Gems buy balls for lucky shots, as long as some gems are left, and many coins a pack of cards.</summary>
        public void Shop()
        {
            const int cosmicBalls = 71, reserve = 30, goldenPack = 300051, manyRounds = 40;
            if (Amount(Gems) >= TypeSelect.Select("shop_items", cosmicBalls)!.getVXM("cost_ml").target() + reserve)
                Buy(cosmicBalls);
            if (RoundsLeft > manyRounds && Helpers.IsFeatureUnlockClaimed(Constants.ExchangeNodeIds.FeatureUnlocks.Collections))
                Buy(goldenPack);

            void Buy(int item) => Assert.True(Ask(reply => Exchanges.Get(ShopPayout.ShopItems).getNode(item)!.claim(onAfterProcess: new(reply))).wasSuccessful);
        }

        /// <summary>A lucky shot when half of the cards are still without a bingo, with the best ball that there is.</summary>
        void Shoot(int room, List<int> bingos)
        {
            if (bingos.Count(static won => won == 0) * 2 < bingos.Count)
                return;
            static bool Has(int ball) => Game.Me!.getRowSet("expirables").Any(row => row.getInt("type") == ball && row.getInt("expiry") > ServerTime.Now);
            int ball = Has(CosmicBall) ? CosmicBall : Has(MagnetBall) ? MagnetBall : 0;
            List<int> inReach = [.. Enumerable.Range(0, bingos.Count)];
            ServerRequest shot = Ask(reply => ball > 0 ? new Server.ExpirablesGolfBallExchange(ball, inReach, after: reply)
                : BingoAdditionalDaubs.IsFree ? new Server.LogFreeLuckyShotUsed(inReach, after: reply)
                : new Server.BingoGameAdditionalDaubs(room, 0, 1, inReach, after: reply));
            if (shot.wasSuccessful)
                for (int card = 0; card < bingos.Count; card++)
                    bingos[card] = Math.Max(bingos[card], Values.Int(((List<object?>)shot.parsed!["bingos"]!)[card]));
        }

        ServerRequest Ask(Func<Action<ServerRequest>, ServerBase.ServerCommand> command)
        {
            ServerRequest? reply = null;
            play.Ask(done => command(request =>
            {
                reply = request;
                done();
            }));
            return reply!;
        }

        public void Dispose() => play.Dispose();
    }
}
