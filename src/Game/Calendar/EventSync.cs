namespace Ridar;

/// <summary>Keeps the running events in step with the server.</summary>
public static partial class EventSync
{
    const int Interval = 30;

    static EventSync() => Statics.OnReset(() =>
    {
        Events = Joins = [];
        NextSync = 0;
    });

    public static List<object?> Events { get; private set; } = [];
    public static List<object?> Joins { get; private set; } = [];
    public static int NextSync { get; private set; }

    public static void BootStrap(Action callback) => _ = new ServerBase.EventsSync(request =>
    {
        Events = request.parsed?.GetValueOrDefault("events") as List<object?> ?? [];
        Joins = request.parsed?.GetValueOrDefault("joins") as List<object?> ?? [];
        NextSync = ServerTime.Now + Interval;
        callback();
    });
}
