namespace Ridar;

public static partial class BingoStreaks
{
    /// <summary>Rounds with that boost count.</summary>
    public static bool doesGameContributeToStreak(int boostLevel) => getActiveBingoStreakVexmorRow() != null && StreakBonuses.Counts(RuleWorld.Instance, boostLevel);

    /// <summary>Every room counts, so none of them says so.</summary>
    public static bool availableOnAllBoosts() => getActiveBingoStreakVexmorRow() != null && Helpers.settingBool("bingo_streaks_use_boost_table") &&
        (TypeSelect.Select("bingo_room_boosts")?.rows ?? []).All(static row => row.hasColumn("streaks_available") && row.getBool("streaks_available"));
}
