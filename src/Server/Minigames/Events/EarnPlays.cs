namespace GameServer;

/// <summary>The bingos of a round in an event's room pay for plays in its small game.</summary>
sealed class EarnPlays : RoundEffect
{
    public override void Apply(RoundReport report)
    {
        if (report.Round.Exchange == RoundCommand.EventRooms && Exchange(RoundCommand.EventRooms)[report.Round.Room].Row is var room)
            Earn(room.Int("parent_node"), report.Bingos.Sum(), RoundBoost.Of(room));
    }

    /// <summary>Prizes grow with the best boost that the player has opened. In rooms below that, bingos bring as much less to play with.</summary>
    internal void Earn(int group, int bingos, int boost)
    {
        if (Design["event_plays"][group] is not { } row)
            return;
        double plays = bingos * Math.Max(1, row.Int("per_bingo")) * Math.Min(1, boost / EconomyLevel.Factor(Rules, EventGameCommand.Economy));
        if ((int)(plays + Random.NextDouble()) is > 0 and var whole)
            Pay(Rule(row["payout_ml"], whole));
    }
}
