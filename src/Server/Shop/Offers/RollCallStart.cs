namespace GameServer;

/// <summary>Lets the roll calls begin that the calendar names, and what they offer: {"roll_calls": [1], "shop_data_id": 5, "theme_id": 2}.</summary>
sealed class RollCallStart() : OccasionStart("roll_calls")
{
    protected override void Begin(Occasion occasion)
    {
        foreach (object? id in (List<object?>)occasion.Data["roll_calls"]!)
            if (Design["roll_calls"][Values.Int(id)] is { } rollCall)
            {
                Row mine = Me["roll_calls"][rollCall.Id];
                (mine["scheduled_start_time"], mine["scheduled_end_time"]) = (occasion.Start, occasion.End);
                Offer.Begin(rollCall, occasion.Int("shop_data_id"), occasion.Int("theme_id"), occasion.End, Call);
            }
    }
}
