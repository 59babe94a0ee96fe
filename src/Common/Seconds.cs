namespace Common;

/// <summary>How many there are in what people count time by.</summary>
public static class Seconds
{
    public const int Hour = 3600, Day = 24 * Hour, Week = 7 * Day;

    /// <summary>The number of the day. An offset moves it by whole days, whatever the hour.</summary>
    public static int DayAt(int now, int offset) => (int)(((long)(now / Day) * Day + offset) / Day);
}
