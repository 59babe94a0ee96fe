namespace Engine;

/// <summary>
/// The one clock of the game. It moves only between frames, so all code of a frame sees the same time. Seconds since
/// start come scaled (<see cref="Now"/>: animations, delays) and unscaled (<see cref="Real"/>).
/// </summary>
public static class Clock
{
    public const float FixedDelta = 0.02f;

    /// <summary>A frame that took longer than this counts as this long, so nothing jumps after a hitch.</summary>
    internal static float LongestDelta { get; set; } = VeryLong;

    internal const float VeryLong = 1 / 3f;

    public static float Delta { get; private set; }
    public static float RealDelta { get; private set; }
    public static double Now { get; private set; }
    public static double Real { get; private set; }
    public static int Frame { get; private set; }

    /// <summary>1 is normal speed, 0 stands still.</summary>
    public static float Scale { get; set; } = 1;

    /// <summary>Dates and time stamps of client and server come from here, never from the system directly.</summary>
    public static TimeProvider Provider { get; internal set; } = TimeProvider.System;

    static Clock() => Statics.OnReset(() =>
    {
        Delta = RealDelta = 0;
        Now = Real = 0;
        Frame = 0;
        Scale = 1;
        Provider = TimeProvider.System;
        LongestDelta = VeryLong;
    });

    internal static void Advance(float seconds)
    {
        Frame++;
        RealDelta = seconds;
        Real += seconds;
        Delta = MathF.Min(seconds, LongestDelta) * Scale;
        Now += Delta;
    }
}
