namespace Ridar;

/// <summary>Other looks for some days of the year.</summary>
public static class HolidayThemes
{
    /// <summary>The player's row of the one that is on; null on ordinary days.</summary>
    public static VexmorRow? getActiveHolidayTheme() => Helpers.RunningRow("holiday_themes");
}
