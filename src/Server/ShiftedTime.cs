using System.Globalization;

namespace GameServer;

/// <summary>A clock that runs as usual, from another day on.</summary>
public sealed class ShiftedTime(TimeProvider time, DateTimeOffset start) : TimeProvider
{
    readonly TimeSpan _shift = start - time.GetUtcNow();

    public override DateTimeOffset GetUtcNow() => time.GetUtcNow() + _shift;

    /// <summary>The clock for a day such as 2027-03-01; the system's own where none is named.</summary>
    public static TimeProvider From(string? date) => date == null ? System
        : DateTimeOffset.TryParse(date, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal, out DateTimeOffset start) ? new ShiftedTime(System, start)
        : throw new FormatException($"--date takes a day such as 2027-03-01, not '{date}'.");
}
