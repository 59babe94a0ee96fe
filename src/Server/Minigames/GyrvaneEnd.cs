namespace GameServer;

/// <summary>Pays what the wheel stopped at, if that makes no more than 100 in all.</summary>
sealed class GyrvaneEnd : Command
{
    public const string Results = "cached_results";
    const int Most = 100;

    protected override void Run()
    {
        int id = Int("bingoWheelId");
        Row mine = Me["gyrvanes"][id];
        if ((mine[Results] as Map)?.GetValueOrDefault(Text("times_spun")) is not List<object?> stops)
            throw new Refusal(ReplyCode.Refused, "the wheel was not spun so often");
        DesignRow[] places = [.. stops.Select(stop => Design["gyrvane_spins"][Values.Int(stop)]!)];
        Reply["paid"] = places.Sum(static place => place.Int("value")) switch
        {
            > Most => Pay(Rule(Design["gyrvanes"][id]!["base_ml"])),
            Most => Pay(Rule(Design["gyrvane_spins"].First(static place => place.Int("value") == Most)["payout_ml"])),
            _ => places.SelectMany(place => Pay(Rule(place["payout_ml"]))).ToList(),
        };
        mine.Remove(Results);
        mine.Add("claims", 1);
        mine.Add("claims_lifetime", 1);
    }
}
