namespace Ridar;

/// <summary>
/// Keeps the player's features in step with the calendar: what has begun or ended since the server was last told is told now.
/// Stands on the root of a context, and looks by itself from time to time.
/// </summary>
public sealed class LiveOpsSync : Component
{
    const float Interval = 20;

    /// <summary>What the server has refused stays as it is until the next start.</summary>
    static readonly HashSet<(int Id, bool Begins)> _told = [];
    static Task? _running;

    TickingTimer? _timer;

    static LiveOpsSync() => Statics.OnReset(static () =>
    {
        _told.Clear();
        _running = null;
    });

    /// <summary>Ends when the player's rows are as the calendar has it. Whoever asks meanwhile waits for the same.</summary>
    public static Task syncAll()
    {
        if (_running is not { IsCompleted: false })
            _running = Run();
        return _running;
    }

    static async Task Run()
    {
        await Scheduler.Renew();
        while (Due() is { Count: > 0 } commands)
            foreach (ServerBase.ServerCommand command in commands)
                await command;
    }

    /// <summary>Sends them too: ends first, so that what begins finds its place free.</summary>
    static List<ServerBase.ServerCommand> Due()
    {
        VexmorRowSet told = Game.Me!.getRowSet("scheduler_data");
        List<ServerBase.ServerCommand> commands = [];
        foreach (Scheduler.ScheduledItem item in Scheduler.ScheduledItems)
            if (item.ended && Is(item.id, "started") && !Is(item.id, "ended") && FeatureOf(item) is { } over && _told.Add((item.id, false)))
                commands.Add(over.End(item.id));
        foreach (VexmorRow row in told)
            if (row.getInt("started") == 1 && row.getInt("ended") == 0 && row.getInt("id") is var id && Scheduler.Find(id) == null && _told.Add((id, false)))
                commands.Add(new ServerBase.SchedulerSetFlag(id, "ended", 1));
        foreach (Scheduler.ScheduledItem item in Scheduler.ScheduledItems)
            if (item.active && !Is(item.id, "started") && FeatureOf(item) is { } next && _told.Add((item.id, true)))
                commands.Add(next.Start(item.id));
        return commands;

        bool Is(int id, string flag) => told.get(id)?.getInt(flag) == 1;
    }

    static LiveFeature? FeatureOf(Scheduler.ScheduledItem item) =>
        item.data is { } data ? Features.Of<LiveFeature>().FirstOrDefault(feature => data.ContainsKey(feature.Key)) : null;

    protected override void OnCreate() => _timer = new(Interval, static () => syncAll(), startDelayed: false);

    protected override void OnDestroy() => _timer?.dispose();
}
