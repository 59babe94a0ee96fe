/*
 * Pays the stops kept for the number of spins that the request names, all in one result, and then
 * forgets the game.
 */
namespace GameServer;

/// <summary>Pays what the wheel stopped at, if that makes no more than 100 in all.</summary>
sealed class GyrvaneEnd : Command
{
    public const string Results = "cached_results";

    protected override void Run()
    {
        int id = Int("bingoWheelId");
        Row mine = Me["gyrvanes"][id];
        // Key n holds the first n stops: "1" pays one, "2" pays both together. An unknown count is
        // refused.
        if ((mine[Results] as Map)?.GetValueOrDefault(Text("times_spun")) is not List<object?> stops)
            throw new Refusal(ReplyCode.Refused, "the wheel was not spun so often");
        var result = new GyrvaneResult(Rules, id, [.. stops.Select(stop => Rules.Row("gyrvane_spins", Values.Int(stop)))]);
        Reply["paid"] = result.payouts.SelectMany(Pay).ToList();
        // A second call finds no stops and is refused, so a game pays once.
        mine.Remove(Results);
        mine.Add("claims", 1);
        mine.Add("claims_lifetime", 1);
    }
}
