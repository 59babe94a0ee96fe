namespace Ridar;

/// <summary>
/// The server's events, for which players and teams collect a score, and the player's part in them. On the root of a context it
/// joins those that ask for nobody's consent, and has the server count again when the player has got on.
/// </summary>
public sealed partial class EventSync : Component
{
    /// <summary>Seconds for which an answer can be used: at the start, and later.</summary>
    const int AtStart = 30, Later = 600;

    static List<object?> _Events = [], _Joins = [];
    static string? _KnownID;
    static int _NextSync;

    readonly OrderedDictionary<int, Event> _events = [];

    static EventSync() => Statics.OnReset(static () =>
    {
        _Events = [];
        _Joins = [];
        _KnownID = null;
        _NextSync = 0;
    });

    public IReadOnlyCollection<Event> events => _events.Values;

    /// <summary>Ends when the events are known.</summary>
    public Task known { get; private set; } = Task.CompletedTask;

    public static async Task BootStrap()
    {
        await Ask();
        _NextSync = ServerTime.Now + AtStart;
    }

    /// <summary>What an answer doesn't have stays as it was.</summary>
    static async Task Ask()
    {
        _KnownID = Game.Me?.id;
        ServerRequest reply = await new ServerBase.EventsSync();
        _Events = reply.parsed?.GetValueOrDefault("events") as List<object?> ?? _Events;
        _Joins = reply.parsed?.GetValueOrDefault("joins") as List<object?> ?? _Joins;
    }

    public Event? findCurrentEventWithId(int id) => _events.GetValueOrDefault(id);

    /// <summary>The one of that type that runs now.</summary>
    public Event? findCurrentEvent(int typeId) => findCurrentEvents(typeId).FirstOrDefault();

    public IEnumerable<Event> findCurrentEvents(int typeId) => _events.Values.Where(one => one.type.id == typeId && one.running);

    public IEnumerable<Event> getJoinedEvents() => _events.Values.Where(static one => one.hasJoin);

    public async Task updateEvents()
    {
        await Ask();
        if (!Exists(this))
            return;
        processServerData();
        _NextSync = _events.Values.Where(static one => one.running).Select(static one => one.endTime).Append(ServerTime.Now + Later).Min();
    }

    protected override void OnCreate()
    {
        if (Game.Me == null || TypeSelect.Select("events")?.count is not > 0)
            return;
        if (_KnownID == Game.Me.id && ServerTime.Now < _NextSync)
            processServerData();
        else
            known = updateEvents();
        Scheduler.OnRenewed += Renew;
    }

    /// <summary>Another day has other events, also for who hasn't moved since.</summary>
    void Renew() => known = updateEvents();

    void processServerData()
    {
        foreach (Map one in _Events.OfType<Map>())
            if (Values.Int(one["id"]) is var id && !_events.ContainsKey(id))
                _events.Add(id, new(one));
        foreach (Map join in _Joins.OfType<Map>())
            if (_events.TryGetValue(Values.IntOrZero(join.GetValueOrDefault("event_id")), out Event? joined) && !joined.hasJoin)
                joined.setJoin(join);
        foreach (Event one in _events.Values)
            one.begin();
    }

    protected override void OnDestroy()
    {
        Scheduler.OnRenewed -= Renew;
        foreach (Event one in _events.Values)
            one.dispose();
    }
}
