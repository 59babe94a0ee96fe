namespace GameServer;

/// <summary>Ends the event. Whoever has all prizes of a room but left before it was paid gets that now, and so for doors and the event.</summary>
sealed class PaviloQuorventEventEnd() : OccasionEnd("pavilo_quorvent")
{
    const int Rooms = 8, Doors = 7, Event = 6;

    protected override void Settle(Occasion occasion)
    {
        List<object?> paid = [];
        foreach (int set in (ReadOnlySpan<int>)[Rooms, Doors, Event])
            foreach (DesignRow node in Design[Values.Text(Exchange(set).Set.Value("type_table"))])
                paid.AddRange(Exchange(set).Claim(node.Id) ?? []);
        Tell(occasion, paid);
    }
}
