using System.Globalization;
using System.Text;

namespace GameTests;

/// <summary>What rooms, shots and gifts are worth to a player.</summary>
public class RoomWorthTests
{
    [Fact]
    public void Gifts_grow_with_the_best_boost_and_never_shrink()
    {
        using Play play = new(Give.Allow(Design.With(("new_player", """
            {"id": 90, "row_set": "payouts_milestones", "key": "1", "data": {"claims": 3, "last_claim_target": 150}}
            {"id": 91, "row_set": "currencies", "key": "2", "data": {"amount": 230}}
            """.Replace("\n    ", "\n").Trim()))));
        int Gift() => (int)TypeSelect.Select("payouts_login", 1)!.getVXM("payout_ml", Helpers.GetEconomyMultiplier("daily_reward_payout_multiplier")).target();
        int first = Gift();
        play.Ask(done => _ = new ServerBase.PayoutsMilestonesClaim(1, 230, _ => done()));
        Assert.Equal((2, 2 * first), (Game.Me!.personal.getInt("economy_level"), Gift()));

        Give.Cell(play, "payouts_milestones", 1, "claims", 0);
        play.Host.Step(86400);
        play.Ask(done => _ = new ServerBase.GetMe(_ => done()));
        Assert.Equal(2, Game.Me.personal.getInt("economy_level"));
    }

    /// <summary>Everything open, coins without end, and nothing in stock.</summary>
    static readonly Func<GameServer.ServerOptions, GameServer.ServerOptions> Rich = Design.With(Design.FourCards, ("new_player", string.Join('\n',
        Enumerable.Range(1, 5).Select(static episode => Design.Row(900 + episode, "bingo_episodes", $"{episode}", """{"claims": 1}""")).Concat([
            Design.Row(910, "payouts_milestones", "1", """{"claims": 4}"""),
            Design.Row(911, "currencies", "1", """{"amount": 100000000}"""),
            Design.Row(912, "stats", "lucky_shot_used", """{"c": 1}"""),
            .. new[] { 2, 3, 4, 5, 6, 7, 8, 9 }.Select(static id => Design.Row(920 + id, "power_ups", $"{id}", """{"amount": 0}"""))]))));

    static int Coins => Game.Me!.getRowSet("currencies").getOrCreate(1).getInt("amount");

    record struct Worth(int Rounds, double Spent, double Won, double ShotPrice, double ShotWon, int Shots);

    [Fact]
    public void Measure()
    {
        StringBuilder report = new();
        int rounds = int.Parse(Environment.GetEnvironmentVariable("RIDAR_ROUNDS") ?? "50", CultureInfo.InvariantCulture);
        foreach (string way in Environment.GetEnvironmentVariable("WAYS")!.Split(","))
            foreach (int room in new[] { 1, 21 })
                foreach (int cards in new[] { 1, 4 })
                {
                    using Play play = new(Rich);
                    double spent = 0, won = 0, bingos = 0, shots = 0, open = 0, blocking = 0;
                    for (int i = 0; i < rounds; i++)
                    {
                        int before = Coins;
                        ServerRequest? begin = null;
                        play.Ask(done => _ = new Server.BingoGameBegin(2, room, cards, after: reply => { begin = reply; done(); }));
                        Assert.True(begin!.wasSuccessful);
                        int price = before - Coins;
                        using CodePlayer player = new(play, Exchanges.Get(2).getNode(room)!, begin) { Shots = way == "shot" ? 1 : way == "shots" ? 3 : 0, UsesPowerups = way == "powerups" };
                        player.State.onStateChanged += (state, _) =>
                        {
                            if (state is not BingoState.StateAdditionalDaubs) return;
                            open += player.Cards.bingoCards.Count(static card => card.totalBingoCount == 0);
                            blocking += player.Cards.bingoCards.Count(static card => card.totalBingoCount == 0 && card.blockingBingoCells.Count > 0);
                        };
                        player.Run();
                        double paid = player.Info.totalPostGamePayout().tokens.Where(static token => token is VexmorMLLeafCell { rowSet: "currencies", rowKey: "1" }).Sum(static token => token.target());
                        won += paid;
                        spent += before + paid - Coins;
                        shots += player.Info.luckyShotsUsed;
                        bingos += player.Info.bingoPayouts.Sum(static card => card.payout.target());
                    }
                    report.Append(CultureInfo.InvariantCulture, $"{way,-9} room {room,2} cards {cards}: price {60 * cards,4} spent {spent / rounds:0} won {won / rounds:0} = {won / spent:0.00}, shots {shots / rounds:0.00}, bingos {bingos / rounds:0}, open {open / rounds:0.00}, near {blocking / rounds:0.00}\n");
                }
        File.WriteAllText(Environment.GetEnvironmentVariable("OUT")!, report.ToString());
    }
}
