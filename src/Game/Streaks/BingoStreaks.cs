namespace Ridar;

/// <summary>The bingo streak that is running for the player.</summary>
public static partial class BingoStreaks
{
    const int AlternativeGroup = 2, PregameTrack = 15;

    public static VexmorRow? getActiveBingoStreakVexmorRow() => ProgressStreaks.Running("bingo_streaks");

    /// <summary>The streak has earned the fire card.</summary>
    public static bool isFireCardRunning => StreakBonuses.HasFireCard(RuleWorld.Instance);

    /// <summary>The look with another set of power-ups.</summary>
    public static bool useAltPowerUps => getActiveBingoStreakVexmorRow()?.type?.getInt("group") == AlternativeGroup;

    /// <summary>What it earns, game by game.</summary>
    static List<int> BonusesOrder => (getActiveBingoStreakVexmorRow()?.type?.getJsonList("streak_bonuses_order") ?? []).ConvertAll(Values.Int);

    /// <summary>How many bonuses there are to earn.</summary>
    public static int MaxStreak => BonusesOrder.Count;

    public static int getCurrentStreak() => getActiveBingoStreakVexmorRow() is { } streak ? Math.Min(streak.getInt("current_streak"), MaxStreak) : 0;

    /// <summary>Rounds with that boost count.</summary>
    public static bool doesGameContributeToStreak(int boostLevel) => getActiveBingoStreakVexmorRow() != null && StreakBonuses.Counts(RuleWorld.Instance, boostLevel);

    /// <summary>Every room counts, so none of them says so.</summary>
    public static bool availableOnAllBoosts() => getActiveBingoStreakVexmorRow() != null && Helpers.settingBool("bingo_streaks_use_boost_table") &&
        (TypeSelect.Select("bingo_room_boosts")?.rows ?? []).All(static row => row.hasColumn("streaks_available") && row.getBool("streaks_available"));

    /// <summary>All that rounds begin with at this point of the streak, or another one.</summary>
    public static VexmorML getStreakStartBonusesAsML(int? streak = null)
    {
        VexmorMLNode all = VexmorML.Make("[]");
        foreach (int id in BonusesOrder.Take(streak ?? getCurrentStreak()))
            if (TypeSelect.Select("bingo_streaks_start_bonuses", id) is { } bonus)
                all.merge(bonus.getVXM("payout"));
        return all;
    }

    /// <summary>What that look is about, by the theme of the milestone track.</summary>
    public static string? AlternativeTheme =>
        TypeSelect.Select("pregame_milestone_themes", Game.Me!.getRowSet("payouts_milestones").getOrCreate(PregameTrack).getInt("theme"))?.getString("bingo_streaks_anim");
}
