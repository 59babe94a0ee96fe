namespace GameServer;

/// <summary>Lets the player, or their team, take part in an event. What they have done before counts.</summary>
sealed class EventsJoin : Command
{
    protected override void Run()
    {
        LiveEvent wanted = LiveEvent.Find(Design, Int("eventId"));
        if (!wanted.IsOpen(Now) || wanted.Participant(Call) is not { } who || !wanted.Rule("join_req", Call).canAfford())
            throw new Refusal(ReplyCode.Refused, "the player may not take part");
        Row join = who["event_joins"][wanted.Occasion.Id];
        if (join["event_id"] == null)
        {
            (join["event_id"], join["score"], join["league"], join["room"]) = (wanted.Occasion.Id, 0, 1, 1);
            foreach (EventJoined feature in World.Features.Each<EventJoined>(Call))
                Call.Let(feature, () => feature.Apply(wanted));
        }
        (Reply["joined"], Reply["join"]) = (1, new Map(join.Columns));
    }
}
