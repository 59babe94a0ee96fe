namespace Ridar;

/// <summary>What the server has planned: features that start and end by its schedule.</summary>
public static partial class Scheduler
{
    static readonly OrderedDictionary<int, ScheduledItem> _ScheduledItems = [];
    static bool _asked;

    static Scheduler() => Statics.OnReset(() =>
    {
        _ScheduledItems.Clear();
        _asked = false;
    });

    static int foresight => Helpers.settingInt("bootstrap_scheduler_foresight", 259200);
    static int hindsight => Helpers.settingInt("bootstrap_scheduler_hindsight", 259200);

    /// <summary>Asks for the schedule once; calls back after the reply, whatever it says.</summary>
    public static void Bootstrap(Action callback)
    {
        if (_asked)
        {
            callback();
            return;
        }
        _asked = true;
        _ = new ServerBase.SchedulerSync(hindsight, foresight, request =>
        {
            if (request.wasSuccessful)
                ProcessList(request.parsed!.GetValueOrDefault("schedule") as List<object?> ?? []);
            callback();
        });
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
        public int threadTypeId => Values.Int(rowData["thread"]);
        public int startTime => Values.Int(rowData["start_time"]);
        public int endTime => Values.Int(rowData["end_time"]);

        /// <summary>What the feature needs to know; null when that is no object.</summary>
        public Map? data => rowData["data"] is "" ? [] : Json.ParseMap(Values.Text(rowData["data"]));
    }
}
