namespace GameServer;

/// <summary>The events that players can collect a score for, and what the player has to do with them.</summary>
sealed class EventsSync : Command
{
    protected override void Run()
    {
        List<object?> events = [], joins = [];
        foreach (LiveEvent known in LiveEvent.Known(Design, Now))
        {
            events.Add(known.Shown(Now));
            if (known.Participant(Call)?["event_joins"].Find(known.Occasion.Id) is { } join)
                joins.Add(new Map(join.Columns));
        }
        (Reply["events"], Reply["joins"]) = (events, joins);
    }
}
