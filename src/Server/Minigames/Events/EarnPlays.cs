namespace GameServer;

/// <summary>The bingos of a round in an event's room pay for plays in its small game.</summary>
sealed class EarnPlays : RoundEffect
{
    public override void Apply(RoundReport report)
    {
        if (report.Round.Exchange == RoundCommand.EventRooms && Exchange(RoundCommand.EventRooms)[report.Round.Room].Row is var room)
            Earn(room.Int("parent_node"), report.Bingos.Sum(), RoundBoost.Of(room));
    }

    internal void Earn(int group, int bingos, int boost)
    {
        if ((int)(BingoPlays.Of(Rules, group, bingos, boost) + Random.NextDouble()) is > 0 and var whole)
            Pay(Rule(Design["event_plays"][group]!["payout_ml"], whole));
    }
}
