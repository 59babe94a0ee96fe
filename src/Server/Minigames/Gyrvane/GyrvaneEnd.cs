namespace GameServer;

/// <summary>Pays what all stops of the game make together.</summary>
sealed class GyrvaneEnd : Command
{
    public const string Results = "cached_results";

    /// <summary>Those of the game that the player is in.</summary>
    public static List<object?> Stops(Row wheel) => wheel[Results] is Map { Count: > 0 } results ? (List<object?>)results[Values.Text(results.Count)]! : [];

    protected override void Run()
    {
        int id = Int("bingoWheelId");
        Row mine = Me["gyrvanes"][id];
        List<object?> stops = Stops(mine);
        if (stops.Count == 0 || stops.Count != Int("times_spun"))
            Refuse("the wheel was spun another number of times");
        var result = new GyrvaneResult(Rules, id, [.. stops.Select(stop => Rules.Row("gyrvane_spins", Values.Int(stop)))]);
        Reply["paid"] = result.payouts.SelectMany(Pay).ToList();
        mine.Remove(Results);
        mine.Add("claims_lifetime", 1);
    }
}
