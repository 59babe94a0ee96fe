namespace Ridar;

/// <summary>The daily, weekly and first-time missions: what waits to be claimed, and when new ones come.</summary>
public static class PlayerMissions
{
    public const string WeeklyMissionsTableName = "weekly_missions", DailyMissionsTableName = "daily_missions", FTUEMissionsTableName = "ftue_missions";

    const int FTUETrack = 48, FirstDayTrack = 36, Days = 7, WeeklyExchanges = 43, OtherExchanges = 44;

    /// <summary>What the missions of a week fill. The player's row of it also says when the day and the week end.</summary>
    public static PayoutsMilestones WeeklyMissionsPayoutMilestone => PayoutsMilestones.Get(Constants.PayoutsMilestones.WeeklyMissions);

    public static PayoutsMilestones FTUEMissionPayoutMilestone => PayoutsMilestones.Get(FTUETrack);

    /// <summary>What the daily missions fill, the first day first.</summary>
    public static IEnumerable<PayoutsMilestones> DailyMissionsRows => Enumerable.Range(FirstDayTrack, Days).Select(PayoutsMilestones.Get);

    /// <summary>What the daily missions of today fill.</summary>
    public static PayoutsMilestones Today => PayoutsMilestones.Get(FirstDayTrack + getCurrentActiveMissionsDay());

    static VexmorRow Clock => WeeklyMissionsPayoutMilestone.vexmorRow;

    /// <summary>Counted from 0.</summary>
    public static int getCurrentActiveMissionsDay() => Clock.getInt("active_day");

    /// <summary>0 while the server has not said.</summary>
    public static int getNextDailyExpiryDate() => Clock.getInt("daily_expiration");

    public static int getNextWeeklyExpiryDate() => Clock.getInt("weekly_expiration");

    public static bool HaveRunOut => getNextDailyExpiryDate() < ServerTime.Now || getNextWeeklyExpiryDate() < ServerTime.Now;

    /// <summary>What claims are sent with.</summary>
    public static int getExchangesId(string tableName) => tableName == WeeklyMissionsTableName ? WeeklyExchanges : OtherExchanges;

    public static bool checkMissions(string tableName) => Game.Me!.getRowSet(tableName).Any(IsReady);

    public static int getMissionReadyCount(string tableName) => Game.Me!.getRowSet(tableName).Count(IsReady);

    /// <summary>To be called when new missions have come.</summary>
    public static void UpdateTracks()
    {
        WeeklyMissionsPayoutMilestone.updateMilestoneTargets();
        foreach (PayoutsMilestones day in DailyMissionsRows)
            day.updateMilestoneTargets();
    }

    /// <summary>It is for players with a pass, and this one has none. What was claimed stays so when the pass ends.</summary>
    public static bool IsPassLocked(VexmorRow mission) => mission.getInt("pass_only") == 1 && mission.getInt("claims") < 1 && !Game.Me!.hasPass;

    static bool IsReady(VexmorRow mission) =>
        mission.type is { } type && mission.getInt("active") == 1 && mission.getInt("claims") == 0 && !IsPassLocked(mission) && type.getVXM("req_ml").canAfford();
}
