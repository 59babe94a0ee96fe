namespace Common;

/// <summary>
/// The bingos of a round in an event's room pay for plays in its small game, as many in each room. What prizes are worth follows the rooms:
/// those that several rooms have led to are worth what these were, taken together.
/// </summary>
public static class BingoPlays
{
    /// <summary>Says how much more the games give to players who pay more for their cards.</summary>
    public const string Economy = "event_minigame_reward_multiplier";

    /// <summary>The player's columns for the bingos since the last prize, and the boost that they were won with.</summary>
    public const string Bingos = "event_game_bingos", Boost = "event_game_boost";

    public static int Of(IRuleWorld world, int group, int bingos) => world.Design("event_plays", group) is { } row ? bingos * Math.Max(1, row.Int("per_bingo")) : 0;

    /// <summary>The boost that prizes go by after so many more bingos in a room.</summary>
    public static double BoostAfter(IRuleWorld world, int bingos, int boost)
    {
        IRuleRow player = world.Player.Row("personal", "");
        int before = player.Int(Bingos);
        return before == 0 ? boost : (before * Values.Double(player.Value(Boost)) + bingos * boost) / (before + bingos);
    }

    /// <summary>The least factor of prizes that bingos in rooms with that boost lead to: each brings it closer to the room's own.</summary>
    public static float FactorIn(IRuleWorld world, int boost) => EconomyLevel.Factor(world, Economy, Math.Min(boost, BoostAfter(world, 1, boost)));
}
