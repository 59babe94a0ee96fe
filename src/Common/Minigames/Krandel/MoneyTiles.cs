namespace Common;

/// <summary>What the money tiles pay, and when a round leads to them.</summary>
public static class MoneyTiles
{
    public const int Jackpot = 1, High = 2, Low = 3, Tiles = 9;
    const int LeastBoost = 5, BingosSetting = 254;

    /// <summary>The reward row of a room; 0 when it has no game.</summary>
    public static int RewardOf(IDesignRow room) => RoundBoost.Of(room) >= LeastBoost ? room.Int("krandel_reward") : 0;

    /// <summary>The same for who has won so many bingos there; 0 when that is too few.</summary>
    public static int RewardOf(IRuleWorld world, IDesignRow room, int bingos) =>
        bingos >= Values.IntOrZero(world.Design("settings", BingosSetting)?.Value("value")) ? RewardOf(room) : 0;

    /// <summary>What an outcome pays. In the rooms of events there is more.</summary>
    /// <param name="share">Of the jackpot.</param>
    public static VexmorMLNode Payout(IRuleWorld world, int reward, double share, bool isEvent)
    {
        VexmorMLNode payout = world.Row("krandel_rewards", reward).Rule("payout_ml", world, share);
        if (isEvent && EconomyLevel.Of(world) is { } economy)
            payout.merge(economy.Rule("event_krandel_additive", world, share));
        return payout;
    }

    /// <summary>
    /// The symbols in the order in which they are uncovered, whichever tile is tapped. One of them comes often enough before the others
    /// can: that is the outcome.
    /// </summary>
    public static List<int> Order(IRuleWorld world, IDesignRow outcome, Action<IList<int>> shuffle)
    {
        List<(int Tile, int Most)> kinds = [(Jackpot, outcome.Int("jackpot_tiles_max")), (High, outcome.Int("high_tiles_max")), (Low, outcome.Int("low_tiles_max"))];
        List<int> order = [.. kinds.SelectMany(static kind => Enumerable.Repeat(kind.Tile, kind.Most))];
        shuffle(order);
        foreach ((int tile, int most) in kinds)
            order.AddRange(Enumerable.Repeat(tile, Math.Max(0, Needed(world, tile) - most)));
        return order;
    }

    /// <summary>How many of a symbol win.</summary>
    public static int Needed(IRuleWorld world, int tile) => world.Row("krandel_tiles", tile).Int("match_requirement");
}
