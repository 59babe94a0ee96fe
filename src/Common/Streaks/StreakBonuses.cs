namespace Common;

/// <summary>What the player's bingo streak adds to a round: a bonus for each game of the streak, in the streak's order.</summary>
public static class StreakBonuses
{
    public const int DoubleCoins = 4, FireCard = 7, DoubleItems = 8;

    /// <summary>Those that the next round starts with.</summary>
    public static List<int> Earned(IRuleWorld world) =>
        Running(world) is { } streak && Order(streak) is var order ? order[..Math.Clamp(Int(streak, "current_streak"), 0, order.Count)] : [];

    /// <summary>The fire card burns as long as a streak that knows it runs, from its first game on.</summary>
    public static bool HasFireCard(IRuleWorld world) => Running(world) is { } streak && Order(streak).Contains(FireCard);

    static IRuleRow? Running(IRuleWorld world) =>
        world.Player.Rows("bingo_streaks")?.All.FirstOrDefault(streak => Int(streak, "start_time") <= world.Now && world.Now < Int(streak, "end_time"));

    static List<int> Order(IRuleRow streak) => (Json.ParseList(Values.Text(streak.Value("streak_bonuses_order"))) ?? []).ConvertAll(Values.IntOrZero);

    static int Int(IRuleRow row, string column) => Values.IntOrZero(row.Value(column));
}
