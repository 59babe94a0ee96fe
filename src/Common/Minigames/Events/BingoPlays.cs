namespace Common;

/// <summary>The bingos of a round in an event's room pay for plays in its small game.</summary>
public static class BingoPlays
{
    /// <summary>Says how much more the games give to players who pay more for their cards.</summary>
    public const string Economy = "event_minigame_reward_multiplier";

    /// <summary>
    /// Prizes grow with the best boost that the player has opened. In rooms below that, bingos bring as much less to play with. Whether a
    /// part of a play becomes a whole one is drawn when the round is counted.
    /// </summary>
    public static double Of(IRuleWorld world, int group, int bingos, int boost) => world.Design("event_plays", group) is { } row
        ? bingos * Math.Max(1, row.Int("per_bingo")) * Math.Min(1.0, boost / EconomyLevel.Factor(world, Economy)) : 0;
}
