using static Ridar.Constants;

namespace GameTests;

/// <summary>Rounds that play themselves, up to what they have brought.</summary>
public sealed class PostGameTests
{
    /// <summary>Daubs and claims by itself, without waiting for balls.</summary>
    static readonly (string, string) Fast = ("new_player", """
        {"id": 900, "row_set": "personal", "key": "", "data": {"dev_auto_daub": 1, "dev_auto_bingo": 1, "dev_auto_powerup": 1, "dev_fast_mode": 1}}
        {"id": 901, "row_set": "currencies", "key": "1", "data": {"amount": 100000}}
        """);

    static ModalPostGame? Results => MonoModal.OpenModals.OfType<ModalPostGame>().FirstOrDefault();
    static int Coins => Game.Me!.getRowSet("currencies").getOrCreate(1).getInt("amount");

    internal static Play Start(Func<GameServer.ServerOptions, GameServer.ServerOptions>? change = null, params (string, string)[] tables)
    {
        Play play = new(options => Design.With([Fast, Design.FourCards, .. tables])(change?.Invoke(options) ?? options) with { Developers = true });
        Scene.Load("Game");
        play.Host.Until(static () => BootStrap.Complete);
        Game.loadContext(Contexts.Lobby);
        return play;
    }

    /// <summary>Plays a round to its results.</summary>
    internal static ModalPostGame Round(Play play, int room = 1, int cards = 4)
    {
        play.Host.Until(static () => MonoModal.OpenModals.Count > 0 && !SharedLoadingScreenController.hasOpenScreen);
        BingoAdditionalDaubs.Open = null;
        Helpers.StartBingoGame(BingoGameTypes.Episodic, room, cards);
        play.Host.Until(static () => Context.Get<BingoState>()?.state is BingoState.StateGame);
        play.Host.Until(static () => Context.Get<BingoState>()!.state is BingoState.StatePostGame, within: 300);
        return Results!;
    }

    [Theory]
    [InlineData(1)]
    public void What_a_round_brings_ends_in_the_purse(int seed)
    {
        using Play play = Start();
        var chance = new Random(seed);
        for (int i = 0; i < 8; i++)
        {
            ModalPostGame results = Round(play, 1, 1 + chance.Next(4));
            int before = results.playerBalance.tokenBalance, taps = chance.Next(3);
            double shown = 0;
            for (int look = 0; Game.CurrentContext == Contexts.Bingo; look++)
            {
                Assert.True(look < 200, "the results don't end");
                play.Host.Run((float)chance.NextDouble());
                if (Exists(results))
                    shown = results.purse.getDisplayedValue();
                if (taps > 0 && chance.Next(3) == 0 && Exists(results) && taps-- > 0)
                    results.tapHurry();
            }
            Assert.Equal(Coins, shown);
            Assert.True(Coins >= before);
            Assert.Equal(1, Tweens.Speed);
        }
    }

    /// <summary>Three bingos on each of four cards. The server pays them card by card.</summary>
    [Fact]
    public void Each_bingo_is_honoured_with_what_it_paid()
    {
        using Play play = Start(null, ("bingo_room_odds", """{"like": 1, "id": 90, "bingos": [0, 0, 0, 100], "daubs": [15, 17]}"""), ("bingo_rooms", """{"like": 1, "id": 90, "bingo_room_odds": 90}"""));
        ModalPostGame results = Round(play, 90);
        BingoGameInfo round = Context.Get<BingoGameInfo>()!;
        List<VuzavoviBingoSummaryDisplay> shown = [];
        play.Host.Until(() => (shown = results.Object.GetAllBelow<VuzavoviBingoSummaryDisplay>()).Count > 0);
        Assert.True(shown.Count >= 12);
        Assert.Equal(round.bingosClaimed, shown.Select(static one => one.bingo));
        foreach (BingoPayoutResult card in round.bingoPayouts)
            Assert.Equal(card.payout.target(), shown.Where(one => one.bingo.bingoCard.cardNum == card.cardNum).Sum(static one => one.coins));
        play.Host.Until(() => results.totalTokensEarned > 0);
        Assert.Equal(round.bingoPayouts.Sum(static card => card.payout.target()), results.totalTokensEarned);
    }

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
        const string strange = """[[{"type":"hologram","target":3},{"type":"cell","rowSet":"moons","rowKey":"9","column":"amount","operator":"+=","target":3}]]""";
        using Play play = Start(options => options with
        {
            AlterReply = static (command, reply) => command == "BingoGameEnd" ? reply.Replace("\"items\":{", $"\"items\":{{\"6\":{strange},\"999\":{strange},") : reply,
        }, ("bingo_room_odds", """{"like": 1, "id": 90, "bingos": [0, 0, 0, 100], "daubs": [22, 24], "items": {"1": {"amount": 24}}}"""), ("bingo_room_rules", """{"like": 1, "id": 90, "ball_call_count": 75}"""),
            ("bingo_rooms", """{"like": 1, "id": 90, "bingo_room_odds": 90, "bingo_room_rules": 90}"""),
            ("player_levels", "{\"target\": \"int\", \"payout_ml\": \"rule\"}\n" + string.Join('\n', Enumerable.Range(1, 10).Select(static level => $$"""{"id": {{level}}, "target": {{level * 2}}, "payout_ml": []}"""))));
        ModalPostGame results = Round(play, 90);
        Assert.InRange(Context.Get<BingoGameInfo>()!.cardItemPayoutUnmerged[1].Count, 70, 100);
        double shown = 0;
        for (int half = 0; Game.CurrentContext == Contexts.Bingo; half++)
        {
            Assert.True(half < 120, "nobody looks at results for a minute");
            play.Host.Run(0.5f);
            shown = Exists(results) ? results.purse.getDisplayedValue() : shown;
        }
        Assert.Equal(Coins, shown);
    }
}
