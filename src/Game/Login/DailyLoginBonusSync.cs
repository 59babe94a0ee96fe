namespace Ridar;

/// <summary>A plain bonus for each day, on servers that have one in place of the calendar. It grows from day to day.</summary>
public sealed class DailyLoginBonusSync : Component
{
    internal const string Table = "daily_login_bonus";

    static VexmorRow Mine => Game.Me!.personal;

    public bool bonusReady => Mine.getInt("daily_login_day") < ServerTime.getDay();
    public int streak => Mine.getInt("daily_login_streak");

    /// <summary>Seconds until the next one is ready.</summary>
    public int timeToNext => bonusReady ? 0 : ServerTime.TimeToEndOfDay;
    public bool missedYesterday => Mine.getInt("daily_login_day") < ServerTime.getDay() - 1;
    public bool resetOnMiss => Helpers.settingInt("daily_login_reset_on_miss") == 1;
    public bool resetOnEnd => Helpers.settingInt("daily_login_reset_on_end") == 1;

    /// <summary>The row that is paid next. The last one comes again, unless the settings say that all begins anew.</summary>
    public int nextBonus
    {
        get
        {
            int next = Mine.getInt("daily_login_gift") + 1, last = TypeSelect.Select(Table)!.rows.Max(static row => row.id);
            return resetOnMiss && missedYesterday ? 1 : next <= last ? next : resetOnEnd ? 1 : last;
        }
    }

    /// <summary>Shows the bonus when it is ready. Ends when that was seen.</summary>
    public async Task mainQueue()
    {
        if (bonusReady && !await LoginWindows.Open("ModalDailyLoginBonus", Mine, null))
            Log.Error("Cannot invoke Modal Daily Login Bonus");
    }
}
