namespace GameServer;

/// <summary>Offers that begin with something the player has done: each once, as soon as its rule is met after a round.</summary>
sealed class BeginOffers : RoundEffect
{
    public override void After(RoundReport report)
    {
        foreach (DesignRow rollCall in Design["roll_calls"])
            if (rollCall.Int("active") == 1 && rollCall.Int("duration") is > 0 and var duration && rollCall["starts_ml"] is { } starts &&
                Me["roll_calls"][rollCall.Id] is var mine && mine["end_time"] == null && Rule(starts).canAfford())
            {
                int end = Now + duration;
                mine["end_time"] = end;
                Map data = rollCall["roll_call_data"] as Map ?? [];
                Offer.Begin(rollCall, Values.IntOrZero(data.GetValueOrDefault("shop_data_id")), Values.IntOrZero(data.GetValueOrDefault("theme_id")), end, Call);
            }
    }
}
