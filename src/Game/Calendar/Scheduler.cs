namespace Ridar;

/// <summary>What the server has planned: features that start and end by its schedule.</summary>
public static partial class Scheduler
{
    const int Day = 86400;

    static readonly OrderedDictionary<int, ScheduledItem> _ScheduledItems = [];

    /// <summary>When the server was last asked; 0 before the first time.</summary>
    static int _asked;

    static Scheduler() => Statics.OnReset(() =>
    {
        _ScheduledItems.Clear();
        _asked = 0;
    });

    static int foresight => Helpers.settingInt("bootstrap_scheduler_foresight", 259200);
    static int hindsight => Helpers.settingInt("bootstrap_scheduler_hindsight", 259200);

    public static IReadOnlyCollection<ScheduledItem> ScheduledItems => _ScheduledItems.Values;

    public static ScheduledItem? Find(int id) => _ScheduledItems.GetValueOrDefault(id);

    /// <summary>Asks for the schedule when there is none yet, or one from another day: the game may run for long.</summary>
    public static async Task Renew()
    {
        if (_asked > ServerTime.Now - Day || !TypeSelect.Exists("scheduler_threads"))
            return;
        _asked = ServerTime.Now;
        ServerRequest reply = await new ServerBase.SchedulerSync(hindsight, foresight);
        if (reply.wasSuccessful)
            ProcessList(reply.parsed!.GetValueOrDefault("schedule") as List<object?> ?? []);
    }

    /// <summary>Adds the items that are new.</summary>
    public static void ProcessList(List<object?> schedule)
    {
        foreach (Map item in schedule.OfType<Map>())
            _ScheduledItems.TryAdd(Values.Int(item["id"]), new(item));
    }

    /// <summary>The items of a thread that have begun, or will within so many seconds.</summary>
    public static List<ScheduledItem> GetAllScheduledItemForThread(int threadId, int lookaheadThreshold, bool excludeEnded)
    {
        if (lookaheadThreshold > foresight)
            Log.Warning($"[Scheduler]: Requested look ahead threshold {lookaheadThreshold} is higher than the set foresight of {foresight}. Will only get scheduled items up to {foresight}");
        int now = ServerTime.Now;
        return [.. _ScheduledItems.Values.Where(item => item.threadTypeId == threadId && item.startTime <= now + lookaheadThreshold && !(excludeEnded && item.endTime < now))];
    }

    /// <summary>What is planned on a thread of the schedule, or runs there: for those who load assets ahead.</summary>
    public static IEnumerable<Map> Planned(int thread) =>
        GetAllScheduledItemForThread(thread, ZEMBAddressablesMonitor.preloadForesight, excludeEnded: true).Select(static item => item.data).OfType<Map>();

    /// <summary>A feature with its time.</summary>
    public sealed partial class ScheduledItem(Map rowData)
    {
        public Map rowData { get; } = rowData;
        public int id => Values.Int(rowData["id"]);
        public int threadTypeId => Values.Int(rowData["thread"]);
        public int startTime => Values.Int(rowData["start_time"]);
        public int endTime => Values.Int(rowData["end_time"]);

        public bool active => startTime <= ServerTime.Now && !ended;
        public bool ended => endTime < ServerTime.Now;

        /// <summary>What the feature needs to know; null when that is no object.</summary>
        public Map? data => rowData["data"] is "" ? [] : Json.ParseMap(Values.Text(rowData["data"]));
    }
}
