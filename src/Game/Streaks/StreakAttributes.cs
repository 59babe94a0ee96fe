/*
 * Reports the player's standing in three streak games to analytics. Watch subscribes one handler
 * to each of three row sets of the user; when rows change, the handler reads the active game's row
 * and logs its attributes, or logs nothing when no game is active. Only the progress streak keeps
 * state between calls: the bonus flag of the last update, by which a change from inactive to
 * active is told as one event.
 */
namespace Ridar;

sealed class StreakAttributes : IPlayerAttributes
{
    bool _lastUpdateDaubBonusActive;

    public void Watch(User me)
    {
        me.Watch("mirrendo", handleMirrendoRowsetUpdated);
        me.Watch("bingo_streaks", handleTindrelGameUpdated);
        // Read before subscribing, so that a bonus already running now is not reported as newly
        // activated.
        _lastUpdateDaubBonusActive = ProgressStreaks.isBonusActive();
        me.Watch("progress_streaks", handleProgressStreakRowsetUpdated);
    }

    static void handleMirrendoRowsetUpdated(VexmorRowSet rows)
    {
        if (Mirrendo.GetActiveMirrendo(skipCompleted: true) is not { } road)
            return;
        AnalyticsManager.LogAttribute("mirrendo_end_time", Helpers.unixTimeStampToDateTime(road.getInt("end_time")));
        AnalyticsManager.LogAttribute("mirrendo_current_streak", road.getInt("current_streak"));
    }

    static void handleTindrelGameUpdated(VexmorRowSet rows)
    {
        if (BingoStreaks.getActiveBingoStreakVexmorRow() is not { } streak)
            return;
        AnalyticsManager.LogAttribute("tindrel_game_end_time", Helpers.unixTimeStampToDateTime(streak.getInt("end_time")));
        AnalyticsManager.LogAttribute("tindrel_game_id", streak["id"]);
        // A streak without a type row is logged as group 0.
        AnalyticsManager.LogAttribute("tindrel_game_group", streak.type?.getInt("group") ?? 0);
        AnalyticsManager.LogAttribute("tindrel_game_current_streak", streak.getInt("current_streak"));
    }

    void handleProgressStreakRowsetUpdated(VexmorRowSet rows)
    {
        bool bonus = ProgressStreaks.isBonusActive();
        if (ProgressStreaks.getActiveProgressStreakVexmorRow() is { } streak)
        {
            AnalyticsManager.LogAttribute("progress_streak_end_time", Helpers.unixTimeStampToDateTime(streak.getInt("end_time")));
            AnalyticsManager.LogAttribute("progress_streak_id", streak["id"]);
            AnalyticsManager.LogAttribute("progress_streak_current_streak", ProgressStreaks.getProgressStreak());
            AnalyticsManager.LogAttribute("progress_streak_bonus_active", bonus);
            // Only the step from off to on counts: updates of off, on, on log one event, at the
            // second.
            if (bonus && !_lastUpdateDaubBonusActive)
                AnalyticsManager.LogEvent("progress_streak_bonus_activate");
        }
        _lastUpdateDaubBonusActive = bonus;
    }
}
