namespace Common;

/// <summary>What the player's bingo streak adds to a round: a bonus for each game of the streak, in the streak's order.</summary>
public static class StreakBonuses
{
    public const int DoubleCoins = 4, FireCard = 7, DoubleItems = 8;

    /// <summary>Those that a round with this boost starts with.</summary>
    public static List<int> Earned(IRuleWorld world, int boost) =>
        Running(world) is { } streak && Counts(world, boost) && Order(streak) is var order ? order[..Math.Clamp(Int(streak, "current_streak"), 0, order.Count)] : [];

    /// <summary>Streaks are for rounds with the highest boost that the player has, or one of the high ones.</summary>
    public static bool Counts(IRuleWorld world, int boost)
    {
        const int high = 4;
        int highest = 1;
        foreach (IDesignRow row in world.Table("bingo_room_boosts") ?? [])
            if (row.Id > highest && row.Rule("req_ml", world).canAfford())
                highest = row.Id;
        return world.Setting("bingo_streaks_use_boost_table", 0) > 0
            ? boost == highest || world.Design("bingo_room_boosts", boost)?.Int("streaks_available") > 0
            : boost >= Math.Min(highest, high);
    }

    /// <summary>A streak with a fire card runs, whether or not the player has come so far.</summary>
    public static bool HasFireCard(IRuleWorld world) => Running(world) is { } streak && Order(streak).Contains(FireCard);

    static IRuleRow? Running(IRuleWorld world) =>
        world.Player.Rows("bingo_streaks")?.All.FirstOrDefault(streak => Int(streak, "start_time") <= world.Now && world.Now < Int(streak, "end_time"));

    static List<int> Order(IRuleRow streak) => (Json.ParseList(Values.Text(streak.Value("streak_bonuses_order"))) ?? []).ConvertAll(Values.IntOrZero);

    static int Int(IRuleRow row, string column) => Values.IntOrZero(row.Value(column));
}
