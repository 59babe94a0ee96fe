namespace Ridar;

/// <summary>The device's clock as taken at the device's sign-in, moved on by the game's own clock, so that changing the device's clock changes nothing.</summary>
public static class LocalTime
{
    static long _setTo;
    static double _setAt;

    static LocalTime() => Statics.OnReset(() => (_setTo, _setAt) = (0, 0));

    public static int Now => get();
    public static int TimeToEndOfDay => Seconds.Day - get() % Seconds.Day;

    public static void set(long time) => (_setTo, _setAt) = (time, Clock.Real);

    public static int get() => (int)_setTo + (int)(Clock.Real - _setAt);

    public static int getDay() => get() / Seconds.Day;

    public static double getAccurate() => _setTo + (Clock.Real - _setAt);
}
