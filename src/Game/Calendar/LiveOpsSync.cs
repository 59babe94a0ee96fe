namespace Ridar;

/// <summary>
/// Keeps the player's features in step with the calendar: the server begins and ends them when the game says that it is time.
/// Who needs them as they should be now waits for <see cref="syncAll"/>. On the root of a context it also does so by itself
/// whenever something begins or ends.
/// </summary>
public sealed class LiveOpsSync : Component
{
    /// <summary>What the server has refused stays as it is until the next start.</summary>
    static readonly HashSet<(int Id, bool Begins)> _told = [];
    static Task? _running;

    static LiveOpsSync() => Statics.OnReset(static () =>
    {
        _told.Clear();
        _running = null;
    });

    sealed class Cache : IPlayerCache
    {
        void IPlayerCache.Clear() => _told.Clear();
    }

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
        while (Scheduler.Initialized && Tell() is { Count: > 0 } answers)
            await Task.WhenAll(answers);
    }

    /// <summary>Ends go first, and what begins waits for the answers: it finds its place free.</summary>
    static List<Task> Tell()
    {
        VexmorRowSet mine = Game.Me!.getRowSet("scheduler_data");
        List<Task> answers = [];
        foreach (VexmorRow row in mine)
            if (row.getInt("started") == 1 && row.getInt("ended") == 0 && row.getInt("id") is var id && !_told.Contains((id, false)))
                if (Scheduler.FindItemBySchedulerId(id) is not { } item)
                    Add(id, false, Sent(new ServerBase.SchedulerSetFlag(id, "ended", 1)));
                else if (item.IsOver && FeatureOf(item) is { } over)
                    Add(id, false, Sent(over.End(id)));
        if (answers.Count > 0)
            return answers;
        foreach (Scheduler.ScheduledItem item in Scheduler.ScheduledItems)
            if (item.active && !item.IsOver && !_told.Contains((item.id, true)) && FeatureOf(item) is { Start: { } start } feature && !feature.HasBegun(item.id))
                Add(item.id, true, Begin(item, feature, start));
        return answers;

        void Add(int id, bool begins, Task answer)
        {
            _told.Add((id, begins));
            answers.Add(answer);
        }

        static async Task Sent(ServerBase.ServerCommand command) => await command;

        static async Task Begin(Scheduler.ScheduledItem item, LiveFeature feature, Func<int, ServerBase.ServerCommand> start)
        {
            feature.Begins();
            feature.Began(item, await start(item.id));
        }
    }

    static LiveFeature? FeatureOf(Scheduler.ScheduledItem item) =>
        item.data is { } data ? Features.Of<LiveFeature>().FirstOrDefault(feature => feature.IsOf(data)) : null;

    protected override void OnCreate()
    {
        Scheduler.OnBecameActive += handleChange;
        Scheduler.OnBecameEnded += handleChange;
        Scheduler.OnRenewed += SyncSoon;
        syncAll();
    }

    protected override void OnDestroy()
    {
        Scheduler.OnBecameActive -= handleChange;
        Scheduler.OnBecameEnded -= handleChange;
        Scheduler.OnRenewed -= SyncSoon;
    }

    void handleChange(Scheduler.ScheduledItem item) => SyncSoon();

    /// <summary>What begins and ends in one frame is told together.</summary>
    static void SyncSoon() => Game.WaitOneFrame(static () => syncAll());
}
