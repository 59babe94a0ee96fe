namespace Ridar;

/// <summary>
/// The server's clock: the last time that a reply carried, moved on by a clock that the player can't set. Days are UTC days.
/// </summary>
public static class ServerTime
{
    static long _setTo;
    static long? _setAt;

    static ServerTime() => Statics.OnReset(() => (_setTo, _setAt) = (0, null));

    public static int Now => get();
    public static double NowAccurate => getAccurate();
    public static int TimeToEndOfDay => 86400 - get() % 86400;

    /// <summary>The device's own clock, in seconds since 1970.</summary>
    public static double SystemEpoch => (Clock.Provider.GetUtcNow() - DateTimeOffset.UnixEpoch).TotalSeconds;

    public static void set(long time) => (_setTo, _setAt) = (time, Clock.Provider.GetTimestamp());

    public static int get() => (int)(long)getAccurate();

    public static double getAccurate() => _setAt is { } at ? _setTo + Clock.Provider.GetElapsedTime(at).TotalSeconds : SystemEpoch;

    public static int getDay() => get() / 86400;

    /// <summary>
    /// Runs the action when the server's clock has come to that time. It looks at least once a minute, because the game's own
    /// clock stands still while the computer sleeps.
    /// </summary>
    public static void At(int time, Action action) => Game.DelayedCallback(() =>
    {
        if (get() >= time)
            action();
        else
            At(time, action);
    }, (float)Math.Clamp(time - getAccurate(), 0, 60));
}
