namespace Common;

/// <summary>What the player's bingo streak adds to a round: a bonus for each game of the streak, in the streak's order.</summary>
public static class StreakBonuses
{
    public const string RowSet = "bingo_streaks", Table = "bingo_streaks_start_bonuses";
    public const int DoubleCoins = 4, FireCard = 7, DoubleItems = 8;

    /// <summary>Those that a round with this boost starts with.</summary>
    public static List<int> Earned(IRuleWorld world, int boost) =>
        Counts(world, boost) && world.Running(RowSet) is { } streak && Order(streak) is var order ? order[..Math.Clamp(streak.Int("current_streak"), 0, order.Count)] : [];

    /// <summary>Streaks are for rounds with the highest boost that the player has, or one of the high ones, unless the boosts say which of them count too.</summary>
    public static bool Counts(IRuleWorld world, int boost)
    {
        const int high = 4;
        if (world.Running(RowSet) is not { } streak || !world.IsOpen(streak, RowSet))
            return false;
        int highest = RoundBoost.Highest(world);
        return world.Setting("bingo_streaks_use_boost_table", 0) > 0
            ? boost == highest || world.Design("bingo_room_boosts", boost)?.Int("streaks_available") > 0
            : boost >= Math.Min(highest, high);
    }

    /// <summary>With any boost.</summary>
    public static bool CountEverywhere(IRuleWorld world) =>
        world.Setting("bingo_streaks_use_boost_table", 0) > 0 && (world.Table("bingo_room_boosts") ?? []).All(static boost => boost.Int("streaks_available") > 0);

    /// <summary>The streak has a fire card, whether or not the player has come so far.</summary>
    public static bool HasFireCard(IRuleWorld world) => world.Running(RowSet) is { } streak && Order(streak).Contains(FireCard);

    /// <summary>What each game of it earns.</summary>
    public static List<int> Order(IRuleRow streak) => (Json.ParseList(Values.Text(streak.Value("streak_bonuses_order"))) ?? []).ConvertAll(Values.IntOrZero);

    /// <summary>The power-ups that those bonuses fire, each as often as it does.</summary>
    public static IEnumerable<IDesignRow> Powerups(IRuleWorld world, IEnumerable<int> bonuses)
    {
        foreach (int id in bonuses)
            if (world.Design(Table, id) is { } bonus && bonus.Int("powerup_id") is > 0 and var powerup)
                for (int i = 0; i < Math.Max(1, bonus.Int("amount")); i++)
                    yield return world.Row("power_ups", powerup);
    }
}
