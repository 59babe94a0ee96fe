namespace Ridar;

/// <summary>The progress streak that is running for the player.</summary>
public static partial class ProgressStreaks
{
    public static VexmorRow? getActiveProgressStreakVexmorRow() => Running("progress_streaks");

    public static int getProgressStreak() => getActiveProgressStreakVexmorRow()?.getInt("progress_streak") ?? 0;

    public static bool isBonusActive() => getActiveProgressStreakVexmorRow()?.getInt("bonus_active") == 1;

    /// <summary>How far the progress has to come; 0 without a streak.</summary>
    public static int getProgressStreakGoal() =>
        getActiveProgressStreakVexmorRow() is { } streak ? TypeSelect.Select("progress_streaks_timelines", streak.getInt("current_timeline_id"))?.getInt("progress_streak_length") ?? 0 : 0;

    /// <summary>Rounds with that boost count.</summary>
    public static bool doesGameContributeToStreak(int boostLevel) => getActiveProgressStreakVexmorRow()?.type is { } streak && streak.getVXM("req_ml").canAfford() &&
        TypeSelect.Select("bingo_room_boosts", boostLevel) is { } boost && boost.hasColumn("progress_streaks_available") && boost.getBool("progress_streaks_available");

    /// <summary>The first of the player's rows in that set whose time is now.</summary>
    internal static VexmorRow? Running(string rowSet)
    {
        if (Game.Me is not { } me || !me.hasRowset(rowSet))
            return null;
        int now = ServerTime.Now;
        foreach (VexmorRow row in me.getRowSet(rowSet))
            if (row.getInt("start_time") <= now && now < row.getInt("end_time"))
                return row;
        return null;
    }
}
