namespace Ridar;

/// <summary>Other looks for some days of the year.</summary>
public static class HolidayThemes
{
    /// <summary>The player's row of the one that is on, the latest of several; null on ordinary days.</summary>
    public static VexmorRow? getActiveHolidayTheme() => Game.Me?.hasRowset("holiday_themes") != true ? null : Game.Me.getRowSet("holiday_themes")
        .Where(static theme => theme.getInt("start_time") <= ServerTime.Now && ServerTime.Now <= theme.getInt("end_time") && theme.getBool("active"))
        .MaxBy(static theme => theme.getInt("start_time"));

    /// <summary>The next start will show the holiday's picture, or no longer.</summary>
    internal static void RememberWelcome()
    {
        if (getActiveHolidayTheme() is not { } theme)
            WelcomeScreenOverrideData.Forget();
        else if (Look("welcome_screen_remote_path") is { } picture)
            new WelcomeScreenOverrideData(picture, theme.getInt("end_time")).Keep();
    }

    /// <summary>What the running theme has of that kind; null where it leaves things as they are.</summary>
    internal static string? Look(string column) =>
        getActiveHolidayTheme()?.type is { } theme && theme.hasColumn(column) && theme.getString(column) is var look && Helpers.IsStringClean(look) ? look : null;
}
