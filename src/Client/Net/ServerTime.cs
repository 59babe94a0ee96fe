namespace Ridar;

/// <summary>
/// The server's clock: the last time that a reply carried, moved on by a clock that the player can't set. Days are UTC days.
/// </summary>
public static class ServerTime
{
    /// <summary>Seconds by which the device's two clocks may differ.</summary>
    const double MostDrift = 3;

    static long _setTo;
    static long? _setAt;
    static double _deviceThen;
    static bool _asked;

    static ServerTime() => Statics.OnReset(() => (_setTo, _setAt, _asked) = (0, null, false));

    public static int Now => get();
    public static double NowAccurate => getAccurate();
    public static int TimeToEndOfDay => Seconds.Day - get() % Seconds.Day;

    /// <summary>The device's own clock, in seconds since 1970.</summary>
    public static double SystemEpoch => (Clock.Provider.GetUtcNow() - DateTimeOffset.UnixEpoch).TotalSeconds;

    /// <summary>An answer may be from before the computer slept. The two clocks tell it, and then the server is asked once more.</summary>
    public static void set(long time)
    {
        bool isDoubtful = HasDrifted;
        (_setTo, _setAt, _deviceThen, _asked) = (time, Clock.Provider.GetTimestamp(), SystemEpoch, false);
        if (isDoubtful)
            AskAgain();
    }

    /// <summary>The computer has slept, which stops the one clock but not the other, or the player has set the other.</summary>
    static bool HasDrifted => _setAt is { } at && Math.Abs(SystemEpoch - _deviceThen - Clock.Provider.GetElapsedTime(at).TotalSeconds) >= MostDrift;

    /// <summary>Called every frame.</summary>
    internal static void Check()
    {
        if (HasDrifted)
            AskAgain();
    }

    internal static void AskAgain()
    {
        if (_asked)
            return;
        _asked = true;
        _ = new ServerBase.Null(); // every reply has the time
    }

    public static int get() => (int)(long)getAccurate();

    public static double getAccurate() => _setAt is { } at ? _setTo + Clock.Provider.GetElapsedTime(at).TotalSeconds : SystemEpoch;

    public static int getDay() => get() / Seconds.Day;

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
