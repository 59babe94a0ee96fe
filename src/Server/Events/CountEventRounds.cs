namespace GameServer;

/// <summary>Who has played in an event's rooms knows that it is there.</summary>
sealed class CountEventRounds : RoundEffect
{
    public override void Apply(RoundReport report)
    {
        if (report.Round.IsEvent)
            Me["event_bingo_groups"][Exchange(RoundCommand.EventRooms)[report.Round.Room].Row.Int("parent_node")].Add("child_claims", 1);
    }
}
