namespace GameServer;

/// <summary>Counts again how far the player has come in an event.</summary>
sealed class EventsScoreUpdate : Command
{
    protected override void Run()
    {
        LiveEvent joined = LiveEvent.Find(Design, Int("eventId"));
        if (!joined.IsOpen(Now) || joined.Participant(Call)?["event_joins"].Find(joined.Occasion.Id) is not { } join)
            throw new Refusal(ReplyCode.Refused, "the player doesn't take part");
        join["score"] = joined.Rule("scoring", Call).progress();
        Reply["join"] = new Map(join.Columns);
    }
}
