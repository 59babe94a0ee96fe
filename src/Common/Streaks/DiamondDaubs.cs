namespace Common;

/// <summary>Enough rounds with a bingo turn free daubs into diamonds, which daub one cell more, until a round brings none.</summary>
public static class DiamondDaubs
{
    public const string RowSet = "progress_streaks";

    public static bool AreOn(IRuleWorld world) => world.Running(RowSet) is { } streak && streak.Int("bonus_active") == 1;

    /// <summary>Rounds with that boost count.</summary>
    public static bool Counts(IRuleWorld world, int boost) =>
        world.Running(RowSet) is { } streak && world.IsOpen(streak, RowSet) && world.Design("bingo_room_boosts", boost)?.Int("progress_streaks_available") > 0;

    public static IDesignRow? Timeline(IRuleWorld world, IRuleRow streak) => world.Design("progress_streaks_timelines", streak.Int("current_timeline_id"));

    /// <summary>What the player gets on the way, at that round.</summary>
    public static IDesignRow? Prize(IRuleWorld world, IDesignRow timeline, int step)
    {
        int group = timeline.Int("payout_group");
        return (world.Table("progress_streaks_payouts") ?? []).FirstOrDefault(row => row.Int("group_id") == group && row.Int("progress_number") == step && row.Int("active") == 1);
    }
}
