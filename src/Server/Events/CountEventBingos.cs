namespace GameServer;

/// <summary>Bingos in events, in all of them and in each.</summary>
sealed class CountEventBingos : RoundEffect
{
    public override void Apply(RoundReport report)
    {
        if (report.Round.Exchange != RoundCommand.EventRooms || report.Bingos.Sum() is not (> 0 and var bingos))
            return;
        Count("event_bingos", bingos);
        Count($"event_bingos_{Exchange(RoundCommand.EventRooms)[report.Round.Room].Row.Int("parent_node")}", bingos);
    }
}
