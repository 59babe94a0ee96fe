namespace Ridar;

/// <summary>
/// The server's calendar: features that start and end by its schedule. It is asked for at the start, and again every day that the
/// game stays open.
/// </summary>
public static partial class Scheduler
{
    const int Again = 600;

    static readonly OrderedDictionary<int, ScheduledItem> _ScheduledItems = [];

    /// <summary>When the server last gave it.</summary>
    static int _renewed;
    static bool _Bootstrapped;

    static Scheduler() => Statics.OnReset(() =>
    {
        _ScheduledItems.Clear();
        _renewed = 0;
        _Bootstrapped = Initialized = false;
        OnBecameActive = OnBecameEnded = null;
        OnInitialized = OnRenewed = null;
    });

    /// <summary>Something begins now, or ends, as far as the calendar is concerned: <see cref="LiveOpsSync"/> tells the server.</summary>
    public static event Action<ScheduledItem>? OnBecameActive, OnBecameEnded;

    /// <summary>The calendar is there for the first time, and is there anew.</summary>
    public static event Action? OnInitialized, OnRenewed;

    static int foresight => Helpers.settingInt("bootstrap_scheduler_foresight", 259200);
    static int hindsight => Helpers.settingInt("bootstrap_scheduler_hindsight", 259200);

    /// <summary>The server has given its calendar. Before that, what isn't there may run all the same.</summary>
    public static bool Initialized { get; private set; }

    public static IReadOnlyCollection<ScheduledItem> ScheduledItems => _ScheduledItems.Values;

    public static ScheduledItem? FindItemBySchedulerId(int id) => _ScheduledItems.GetValueOrDefault(id);

    /// <summary>Asks for the calendar, now and every day.</summary>
    public static async Task Bootstrap()
    {
        if (_Bootstrapped || !TypeSelect.Exists("scheduler_threads"))
            return;
        _Bootstrapped = true;
        await Renew();
        ServerTime.At(Next(), Daily);

        static int Next() => Math.Max(_renewed + Seconds.Day, ServerTime.Now + Again);

        static async void Daily()
        {
            await Renew();
            ServerTime.At(Next(), Daily);
        }
    }

    /// <summary>Asks the server unless it has answered within a day.</summary>
    public static Task Renew() =>
        Initialized && ServerTime.Now < _renewed + Seconds.Day || !TypeSelect.Exists("scheduler_threads") ? Task.CompletedTask : UpdateSchedule(hindsight, foresight);

    /// <summary>Asks for what runs within so many seconds before and after now.</summary>
    public static async Task UpdateSchedule(int hindsight, int foresight)
    {
        ServerRequest reply = await new ServerBase.SchedulerSync(hindsight, foresight);
        if (!reply.wasSuccessful || reply.parsed!.GetValueOrDefault("schedule") is not List<object?> schedule)
            return;
        _renewed = ServerTime.Now;
        ProcessList(schedule);
        if (!Initialized)
        {
            Initialized = true;
            OnInitialized?.Invoke();
        }
        OnRenewed?.Invoke();
    }

    /// <summary>Adds the items that are new.</summary>
    public static void ProcessList(List<object?> schedule)
    {
        foreach (Map item in schedule.OfType<Map>())
            if (Values.Int(item["id"]) is var id && !_ScheduledItems.ContainsKey(id))
                _ScheduledItems.Add(id, new(item));
        foreach (ScheduledItem item in _ScheduledItems.Values)
            if (_ScheduledItems.TryGetValue(Values.IntOrZero(item.rowData.GetValueOrDefault("parent")), out ScheduledItem? parent))
                item.setParent(parent);
    }

    public static List<ScheduledItem> GetAllScheduledItemForThread(int threadId, bool excludeEnded) => GetAllScheduledItemForThread(threadId, foresight, excludeEnded);

    /// <summary>The items of a thread that have begun, or will within so many seconds.</summary>
    public static List<ScheduledItem> GetAllScheduledItemForThread(int threadId, int lookaheadThreshold, bool excludeEnded)
    {
        if (lookaheadThreshold > foresight)
            Log.Warning($"[Scheduler]: Requested look ahead threshold {lookaheadThreshold} is higher than the set foresight of {foresight}. " +
                $"Will only get scheduled items up to {foresight}");
        int now = ServerTime.Now;
        return [.. _ScheduledItems.Values.Where(item => item.threadTypeId == threadId && item.startTime <= now + lookaheadThreshold && !(excludeEnded && item.endTime < now))];
    }

    /// <summary>What is planned on a thread of the schedule, or runs there: for those who load assets ahead.</summary>
    public static IEnumerable<Map> Planned(int thread) =>
        GetAllScheduledItemForThread(thread, ZEMBAddressablesMonitor.preloadForesight, excludeEnded: true).Select(static item => item.data).OfType<Map>();

    static void ReportBecameActive(ScheduledItem item) => OnBecameActive?.Invoke(item);

    static void ReportBecomeEnded(ScheduledItem item) => OnBecameEnded?.Invoke(item);
}
