namespace Ridar;

/// <summary>The bingo streak that is running for the player.</summary>
public static partial class BingoStreaks
{
    public static VexmorRow? getActiveBingoStreakVexmorRow() => ProgressStreaks.Running("bingo_streaks");

    /// <summary>The streak has earned the fire card.</summary>
    public static bool isFireCardRunning => StreakBonuses.HasFireCard(RuleWorld.Instance);
}
