namespace GameServer;

/// <summary>Takes the price of a game on the prize wheel, and decides where it stops: once, and once more if the player dares.</summary>
sealed class GyrvaneBegin : Command
{
    const int Spins = 2;

    protected override void Run()
    {
        int id = Int("bingoWheelId");
        DesignRow wheel = Design["gyrvanes"][id] ?? throw new Refusal(ReplyCode.Refused, "there is no such wheel");
        Row mine = Me["gyrvanes"][id];
        if (mine[GyrvaneEnd.Results] is Map { Count: > 0 })
            return; // one that was paid for and not played to its end
        Charge(Rule(wheel["cost_ml"]));
        DesignRow[] places = [.. Design["gyrvane_spins"].Where(place => place.Int("group") == wheel.Int("spin_group"))];
        Map results = [];
        List<object?> stops = [];
        for (int spin = 1; spin <= Spins; spin++)
        {
            stops.Add(places[Random.Next(places.Length)].Id);
            results[Values.Text(spin)] = stops.ToList();
        }
        mine[GyrvaneEnd.Results] = results;
    }
}
