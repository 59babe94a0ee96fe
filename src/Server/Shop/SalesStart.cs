namespace GameServer;

/// <summary>Gives the player the time of a sale.</summary>
sealed class SalesStart() : OccasionStart("sales")
{
    protected override void Begin(Occasion occasion)
    {
        Row sale = Me["sales"][occasion.Int("sales")];
        (sale["start_time"], sale["end_time"]) = (occasion.Start, occasion.End);
    }
}
