namespace GameServer;

/// <summary>
/// Takes the price of a game on the prize wheel and decides where it stops first; and once more for each time that the player dares to go
/// on. Nobody knows a stop before that, and every one that was decided counts.
/// </summary>
sealed class GyrvaneBegin : Command
{
    protected override void Run()
    {
        int id = Int("bingoWheelId");
        DesignRow wheel = Design["gyrvanes"][id] ?? throw new Refusal(ReplyCode.Refused, "there is no such wheel");
        Row mine = Me["gyrvanes"][id];
        List<object?> stops = GyrvaneEnd.Stops(mine);
        var result = new GyrvaneResult(Rules, id, [.. stops.Select(stop => Rules.Row("gyrvane_spins", Values.Int(stop)))]);
        if (!result.canGoOn)
            Refuse("the game is over");
        if (stops.Count == 0 && ExchangeTree.Of("gyrvanes", Call)!.Claim(id) == null)
            Refuse("the player can't pay for it", ReplyCode.CantAfford);
        IReadOnlyList<IDesignRow> places = GyrvaneResult.Group(Rules, wheel.Int(result.isJackpot ? "bonus_group" : "spin_group"));
        int drawn = Random.ByWeight(places, static place => place.Int("weight"))!.Id;
        Map results = new(mine[GyrvaneEnd.Results] as Map ?? []) { [Values.Text(stops.Count + 1)] = new List<object?>([.. stops, drawn]) };
        mine[GyrvaneEnd.Results] = results;
    }
}
