namespace Ridar;

/// <summary>Diamond daubs, and the won rounds that lead to them. The server counts those.</summary>
public static class ProgressStreaks
{
    public const int ProgressStreaksSchedulerThread = 21, DiamondDaubsId = 1;

    public delegate void ProgressStreaksStartedDelegate();

    static ProgressStreaks() => Statics.OnReset(static () => (ProgressStreaksStarting, OnProgressStreaksStarted) = (false, null));

    /// <summary>The server is being told that one begins.</summary>
    public static bool ProgressStreaksStarting { get; set; }
    public static event ProgressStreaksStartedDelegate? OnProgressStreaksStarted;

    public static void HandleProgressStreaksStarted()
    {
        ProgressStreaksStarting = false;
        OnProgressStreaksStarted?.Invoke();
    }

    public static VexmorRow? ProgressStreaksPRow => getActiveProgressStreakVexmorRow();
    public static TypeRow? ProgressStreaksTRow => ProgressStreaksPRow?.type;
    public static TypeRow? ProgressStreaksTimelineTRow => ProgressStreaksPRow is { } streak ? (TypeRow?)DiamondDaubs.Timeline(RuleWorld.Instance, streak) : null;

    public static VexmorRow? getActiveProgressStreakVexmorRow() => Helpers.RunningRow(DiamondDaubs.RowSet);

    public static int getProgressStreak() => ProgressStreaksPRow?.getInt("progress_streak") ?? 0;

    /// <summary>How far it was when the player last looked.</summary>
    public static int getProgressStreakConfirmed() => ProgressStreaksPRow?.getInt("progress_confirmed") ?? 0;

    /// <summary>How far it has to come; -1 without a streak.</summary>
    public static int getProgressStreakGoal()
    {
        if (ProgressStreaksTimelineTRow is { } timeline)
            return timeline.getInt("progress_streak_length");
        Log.Error("Progress Streaks Timeline Type Row is null");
        return -1;
    }

    public static bool isBonusActive() => ProgressStreaksPRow?.getInt("bonus_active") == 1;

    public static bool hasSeenBoostAnimation() => ProgressStreaksPRow?.getInt("boost_animation_played") == 1;

    /// <summary>One runs, and is open to the player.</summary>
    public static bool checkActiveProgressStreaksEvent() => ProgressStreaksPRow is { } streak && RuleWorld.Instance.IsOpen(streak, DiamondDaubs.RowSet);

    /// <summary>Rounds with that boost count.</summary>
    public static bool doesGameContributeToStreak(int boostLevel) => DiamondDaubs.Counts(RuleWorld.Instance, boostLevel);

    public static bool hasNotSeenLaunchIntro() => checkActiveProgressStreaksEvent() && ProgressStreaksPRow!.getInt("launch_seen") == 0;
}
