namespace Ridar;

public static partial class Helpers
{
    const int Minute = 60, Hour = 60 * Minute, Day = 24 * Hour;

    // Countdowns ask every frame, nearly always for the text that they have got already.
    static (int Seconds, string? Text) _lastClock;
    static ((int Seconds, int Units, bool Short, string Language) For, string? Text) _lastDuration;

    /// <summary>A countdown: 0:07, 5:09, 1:05:09. Days count as hours.</summary>
    public static string TimeToClock(int seconds)
    {
        if (_lastClock.Text is { } same && _lastClock.Seconds == seconds)
            return same;
        int whole = Math.Max(0, seconds);
        string text = whole >= Hour
            ? $"{whole / Hour}:{whole % Hour / Minute:00}:{whole % Minute:00}"
            : $"{whole / Minute}:{whole % Minute:00}";
        _lastClock = (seconds, text);
        return text;
    }

    /// <summary>A duration with at most so many units, the largest first: "2d 3h", or "2 Days 3 Hours".</summary>
    public static string TimeToHuman(int seconds, int sigFigs = 2, bool shortNames = true)
    {
        if (seconds < 1)
            return $"0{Localizations2.textTimeLetters[^1]}";
        var asked = (seconds, sigFigs, shortNames, Localizations2.MyLanguageCode());
        if (_lastDuration.Text is { } same && _lastDuration.For == asked)
            return same;

        var text = new System.Text.StringBuilder();
        string letters = Localizations2.textTimeLetters;
        Add(seconds / Day, letters[0], Localizations2.textTimeDay, Localizations2.textTimeDays);
        Add(seconds % Day / Hour, letters[1], Localizations2.textTimeHour, Localizations2.textTimeHours);
        Add(seconds % Hour / Minute, letters[2], Localizations2.textTimeMinute, Localizations2.textTimeMinutes);
        Add(seconds % Minute, letters[3], Localizations2.textTimeSecond, Localizations2.textTimeSeconds);
        _lastDuration = (asked, text.ToString());
        return _lastDuration.Text!;

        void Add(int count, char letter, string one, string several)
        {
            if (count == 0 || sigFigs-- <= 0)
                return;
            if (text.Length > 0)
                text.Append(' ');
            text.Append(count);
            if (shortNames)
                text.Append(letter);
            else
                text.Append(' ').Append((count == 1 ? one : several).ToUpperFirstLetter());
        }
    }

    /// <summary>How long something still lasts, or how old it is, with so many units from the largest on: "2h", and not "2h 5s", which would be read as minutes.</summary>
    public static string TimeLeft(int seconds, int units = 2)
    {
        int smallest = seconds >= Day ? Day : seconds >= Hour ? Hour : Minute;
        for (int more = 1; more < units; more++)
            smallest = smallest switch { Day => Hour, Hour => Minute, _ => 1 };
        return TimeToHuman(seconds < Minute ? seconds : seconds - seconds % smallest, units);
    }

    /// <summary>"2 minutes ago". Within a sentence the unit is written as the player's language has it: some give nouns a capital.</summary>
    public static string TimeAgo(int seconds)
    {
        string past = TimeToHuman(seconds, 1, shortNames: false).Replace(Localizations2.textTimeDays, Localizations2.textTimeDaysAgo, StringComparison.OrdinalIgnoreCase);
        return new StringLocalized("{0} ago", char.IsLower(Localizations2.textTimeMinutes[0]) ? past.ToLowerInvariant() : past).value;
    }

    /// <summary>The number of the day by the server's clock, see <see cref="Seconds.DayAt"/>.</summary>
    public static int unixDay(int offset) => Seconds.DayAt(ServerTime.Now, offset);

    /// <summary>Whether the server's clock is between two times, both included.</summary>
    public static bool IsCurrentTimeBetween(int startTime, int endTime) => startTime <= ServerTime.Now && ServerTime.Now <= endTime;

    /// <summary>A day as the player's language writes it.</summary>
    public static string Date(DateTime day) => day.ToString(new StringLocalized("MMM d, yyyy").value);

    /// <summary>The moment by the clock on the player's wall.</summary>
    public static DateTime unixTimeStampToDateTime(int unixTimeStamp) =>
        TimeZoneInfo.ConvertTimeFromUtc(DateTime.UnixEpoch.AddSeconds(unixTimeStamp), Clock.Provider.LocalTimeZone);

    /// <summary>Milliseconds for those who show dates without a time zone: they give the date and time on the player's wall.</summary>
    public static long unixTimeStampInMilliseconds(int unixTimeStamp) =>
        new DateTimeOffset(unixTimeStampToDateTime(unixTimeStamp).Ticks, TimeSpan.Zero).ToUnixTimeMilliseconds();

    /// <summary>The time of day for what is less than a day old, and "3d" for older things.</summary>
    public static string getTimeStamp(int unixTimeStamp, string format = "") => (ServerTime.Now - unixTimeStamp) / Day is > 0 and var days
        ? $"{days}d"
        : unixTimeStampToDateTime(unixTimeStamp).ToString(format.Length > 0 ? format : "t");
}
