namespace Common;

/// <summary>How many there are in what people count time by.</summary>
public static class Seconds
{
    public const int Hour = 3600, Day = 24 * Hour, Week = 7 * Day;
}
