namespace GameServer;

/// <summary>Begins the event of the grand prize. What was found and won the last time is gone.</summary>
sealed class PaviloQuorventEventStart() : OccasionStart("pavilo_quorvent")
{
    protected override void Begin(Occasion occasion)
    {
        string[] tables = ["pavilo_quorvents", "pavilo_quorvent_pavilos", "pavilo_quorvent_rooms", "pavilo_quorvent_prizes", "pavilo_quorvent_consumer_items"];
        foreach (string table in tables)
            Me[table].Clear();
        Me["pavilo_quorvents"][occasion.Int("pavilo_quorvent")]["end_time"] = occasion.End;
    }
}
