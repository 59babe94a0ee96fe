namespace Common;

/// <summary>
/// The bingos of a round in an event's room pay for plays in its small game, as many in each room. What prizes are worth follows the rooms:
/// those that several rooms have led to are worth what these were, taken together.
/// </summary>
public static class BingoPlays
{
    /// <summary>Says how much more the games give to players who pay more for their cards.</summary>
    public const string Economy = "event_minigame_reward_multiplier";

    /// <summary>The player's columns for the bingos since the event's last prize, and the boost that they were won with.</summary>
    public const string Bingos = "event_game_bingos", Boost = "event_game_boost";

    const string Events = "event_bingo_groups";

    public static int Of(IRuleWorld world, int group, int bingos) => world.Design("event_plays", group) is { } row ? bingos * Math.Max(1, row.Int("per_bingo")) : 0;

    /// <summary>Null for tracks of something else.</summary>
    public static int? EventOf(IRuleWorld world, int track) => world.Table(Events)?.FirstOrDefault(row => row.Int("payouts_milestones_id") == track)?.Id;

    /// <summary>The player's row with these columns. Older games counted for all events together, which holds until one is played again.</summary>
    static IRuleRow Mine(IRuleWorld world, int group) =>
        world.Player.Row(Events, Values.Text(group)) is var own && own.Int(Boost) > 0 ? own : world.Player.Row("personal", "");

    /// <summary>The bingos since the last prize. Where there is no track, those that nobody has played with yet.</summary>
    public static int Since(IRuleWorld world, int group) => Mine(world, group).Int(world.Design(Events, group)?.Int("payouts_milestones_id") > 0 ? Bingos : "plays");

    /// <summary>The boost that prizes go by after so many more bingos in a room.</summary>
    public static double BoostAfter(IRuleWorld world, int group, int bingos, int boost)
    {
        int before = Since(world, group);
        return (before * Values.Double(Mine(world, group).Value(Boost)) + bingos * boost) / (before + bingos);
    }

    public static float Factor(IRuleWorld world, int group) => Values.Double(Mine(world, group).Value(Boost)) is > 0 and var boost
        ? EconomyLevel.Factor(world, Economy, boost) : EconomyLevel.Factor(world, Economy);

    /// <summary>The least factor of prizes that bingos in rooms with that boost lead to: each brings it closer to the room's own.</summary>
    public static float FactorIn(IRuleWorld world, int group, int boost) => EconomyLevel.Factor(world, Economy, Math.Min(boost, BoostAfter(world, group, 1, boost)));
}
