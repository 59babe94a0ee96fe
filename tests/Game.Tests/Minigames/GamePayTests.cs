/*
 * Works out what three games pay in coins and holds the figures within ranges. The wheel and the
 * climb are simulated many times with their rule classes, without opening a window, while the
 * tiles are calculated from the weights of their outcomes. Coins reduces a payout to plain coins,
 * so other prizes are missing from the figures.
 */
namespace GameTests;

/// <summary>What many plays of a game bring, in coins. Figures go to the tests' diagnostic messages.</summary>
public class GamePayTests
{
    const int Plays = 20_000;

    /// <summary>
    /// Shared by the simulations, so a figure also depends on which of them ran before; the ranges
    /// have to leave room for that.
    /// </summary>
    static readonly Random _chance = new(5);

    static double Coins(VexmorMLNode payout) => payout.tokens.OfType<VexmorMLLeafCell>()
        .Where(static token => token is { rowSet: "currencies", rowKey: "1" }).Sum(static token => token.target());

    static void Tell(string text) => TestContext.Current.SendDiagnosticMessage(text);

    /// <summary>Players who go on up to half a dollar.</summary>
    [Theory]
    [InlineData(1, 60, 120)]
    [InlineData(2, 600, 1000)]
    public void The_wheel(int wheel, double least, double most)
    {
        using var play = new Play();
        IDesignRow row = TypeSelect.Select("gyrvanes", wheel)!;
        IReadOnlyList<IDesignRow> places = GyrvaneResult.Places(RuleWorld.Instance, row), bonus = GyrvaneResult.Group(RuleWorld.Instance, row.Int("bonus_group"));
        double paid = 0;
        for (int i = 0; i < Plays; i++)
        {
            List<IDesignRow> stops = [];
            GyrvaneResult result;
            do
                {
                Next(stops);
                // Built anew from all stops so far, so the last result holds the payouts of the
                // whole game and the earlier ones must not be added.
                result = new(RuleWorld.Instance, wheel, stops);
            }
            while (result.canGoOn && (result.isJackpot || result.total <= 50));
            paid += result.payouts.Sum(Coins);
        }
        Tell($"wheel {wheel}: {paid / Plays:0} coins a game");
        Assert.InRange(paid / Plays, least, most);

        void Next(List<IDesignRow> stops)
        {
            // Only a sum of exactly Most leads to the bonus wheel. Entries of the chosen list are
            // equally likely.
            IReadOnlyList<IDesignRow> from = stops.Sum(static stop => stop.Int("value")) == GyrvaneResult.Most ? bonus : places;
            stops.Add(from[_chance.Next(from.Count)]);
        }
    }

    /// <summary>Each bingo is a throw, and costs some 240 coins of cards.</summary>
    [Fact]
    public void The_long_way_up()
    {
        using var play = new Play();
        double all = 0, coins = 0;
        foreach (IDesignRow design in SummitRound.All(RuleWorld.Instance))
        {
            SummitRound round = new(RuleWorld.Instance, design);
            double[] worth = [.. round.positions.Select(static position => Coins(position.Rule("payout_ml", RuleWorld.Instance)))];
            double prize = Coins(design.Rule("round_complete_ml", RuleWorld.Instance)), consolation = Coins(design.Rule("base_complete_ml", RuleWorld.Instance)), paid = 0;
            int throws = 0;
            const int rounds = Plays / 20;
            // The prize is added in the step of the loop, so it comes once for a round, after its
            // last summit.
            for (int i = 0; i < rounds; i++, paid += prize)
                for (int summits = 0, at = 0; summits < round.summits; throws++)
                {
                    // Ends a design whose summit can't be reached, which would loop for ever: 1000
                    // rounds may take a million throws.
                    Assert.True(throws < rounds * 1000, "nobody gets to the summit");
                    int die = _chance.Next(1, 7);
                    bool isBust = round.isBust(at, die);
                    // Positions count from 1 and the array from 0, so a 3 from the start is
                    // worth[2]. The array is read only when the throw is no bust, so isBust has to
                    // cover throws past the end.
                    paid += isBust ? consolation : worth[at + die - 1];
                    summits += !isBust && round.isSummit(at + die) ? 1 : 0;
                    // Moved last, because the lines above need the place from before the throw.
                    at = isBust || round.isSummit(at + die) ? round.checkpoint : at + die;
                }
            Tell($"round {round.sequence}: {(double)throws / rounds:0.0} throws, {paid / throws:0} coins each");
            // Both sums are means for one round, so coins / all weighs a round by the throws it
            // takes.
            Assert.InRange(paid / throws, 40, 90);
            (all, coins) = (all + (double)throws / rounds, coins + paid / rounds);
        }
        Tell($"{all:0} throws to the last prize, {coins / all:0} coins each");
        Assert.InRange(all, 60, 120);
    }

    [Fact]
    public void Money_tiles()
    {
        using var play = new Play();
        IReadOnlyList<TypeRow> outcomes = [.. TypeSelect.Select("krandel_outcomes")!];
        // A weighted mean without any chance: weights 1 and 3 on 100 and 20 coins would give 160 /
        // 4 = 40.
        double paid = outcomes.Sum(static outcome => outcome.getInt("weight") *
            Coins(MoneyTiles.Payout(RuleWorld.Instance, 1, outcome.getFloat("multiplier"), isEvent: false))) / outcomes.Sum(static outcome => outcome.getInt("weight"));
        Tell($"tiles: {paid:0} coins a game");
        Assert.InRange(paid, 250, 500);
    }
}
