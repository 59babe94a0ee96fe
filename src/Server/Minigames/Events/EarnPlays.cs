namespace GameServer;

/// <summary>The bingos of a round in an event's room pay for plays in its small game.</summary>
sealed class EarnPlays : RoundEffect
{
    public override void Apply(RoundReport report)
    {
        if (report.Round.Exchange == RoundCommand.EventRooms)
            Earn(Exchange(RoundCommand.EventRooms)[report.Round.Room].Row.Int("parent_node"), report.Bingos.Sum());
    }

    internal void Earn(int group, int bingos)
    {
        if (bingos > 0 && Design["event_plays"][group] is { } plays)
            Pay(Rule(plays["payout_ml"], bingos));
    }
}
