/*
 * Pays season points for the bingos of a round and puts what was paid into the reply, which stays
 * without the key when there are no bingos or no payout for them.
 */
namespace GameServer;

/// <summary>Bingos bring points for the season that runs.</summary>
sealed class EarnSeasonPoints : RoundEffect
{
    public override void Apply(RoundReport report)
    {
        ExchangeNode room = Exchange(report.Round.Exchange)[report.Round.Room];
        // Null outside an event; 1 in an event without a current puzzle or multiplier.
        double? eventFactor = report.Round.IsEvent ? Values.Double(EventPuzzle.Current(room.parent!, Call)?.Row.Value("payout_multiplier") ?? 1) : null;
        int boost = RoundBoost.ForItems(Rules, room.Row, report.Round.Cards);
        // Three bingos call Pay three times, and ToList makes that happen here.
        if (report.Bingos.Sum() is > 0 and var bingos && RunningSeason.PayoutPerBingo(RulesOf(report.Round), eventFactor, report.Round.Cards, boost) is { } payout)
            Reply["seasons_pass_points_payout"] = Enumerable.Range(0, bingos).SelectMany(_ => Pay(payout)).ToList();
    }
}
