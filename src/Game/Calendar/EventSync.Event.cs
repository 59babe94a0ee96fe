/*
 * Holds one event and the part taken in it, both as views over maps from the server that are
 * replaced whole when a newer answer comes. A planned event polls the clock, asks for itself again
 * after its start and then tries to join through begin. A Join whose event is scored by a VXM rule
 * listens to that rule and asks the server for a new score when the two differ. Disposing an event
 * stops its timer and its join.
 */
namespace Ridar;

public sealed partial class EventSync
{
    /// <summary>One time that an event is held.</summary>
    public sealed class Event
    {
        /// <summary>Seconds after its start at which a planned one is asked for again.</summary>
        const int Settled = 60;

        TickingTimer? _eventStart;

        public Event(Map dictionary)
        {
            (this.dictionary, type) = (dictionary, TypeSelect.Select("events", Values.Int(dictionary["type"]))!);
            if (scheduled)
                _eventStart = new(1, updateSingleEvent);
        }

        /// <summary>A planned event has begun: before the server is asked, and when it has answered.</summary>
        public Action? onStarting, onStarted;

        public Action? onJoined;

        public Map dictionary { get; private set; }
        public TypeRow type { get; }
        public Join? join { get; private set; }

        public int id => Int("id");
        public int startTime => Int("start_time");
        public int endTime => Int("end_time");
        public int subType => Int("subtype");
        public int schedulerId => Int("scheduler_id");
        public int theme => Int("theme");
        public int joinCutoffTime => Int("join_cutoff_time");
        public bool scheduled => Int("phase") == 0;
        public bool testing => Int("phase") == 3;

        /// <summary>Developers see what others don't.</summary>
        public bool forceEvent => Game.Me!.getInt("dev") > 0;
        public bool preview => forceEvent && Int("phase") == 4;
        /// <summary>
        /// In phase 3 an event runs for developers whatever the time; in phase 1 it runs for
        /// everybody from its first to its last second, both included.
        /// </summary>
        public bool running => forceEvent && testing || Int("phase") == 1 && startTime <= ServerTime.Now && ServerTime.Now <= endTime;
        /// <summary>
        /// Stays at 0 after the end. progress divides it by the length: start 1000, end 1600 and
        /// now 1450 give 150 / 600 = 0.25.
        /// </summary>
        public int timeLeft => Math.Max(0, endTime - ServerTime.Now);
        public int endedAgo => Math.Max(0, ServerTime.Now - endTime);

        /// <summary>Which part of its time is still to come.</summary>
        public float progress => timeLeft / (float)Math.Max(1, endTime - startTime);
        public bool hasJoin => join != null;
        public bool versionCheck => Text("min_version") is var least && (least.Length == 0 || Helpers.IsAtLeastVersion(least));

        int Int(string column) => Values.IntOrZero(dictionary.GetValueOrDefault(column));

        /// <summary>
        /// A column that the type lacks reads as empty, so a missing min_version passes
        /// versionCheck and a missing join_method prevents joining.
        /// </summary>
        string Text(string column) => type.hasColumn(column) ? type.getString(column) : "";

        public void setJoin(Map join)
        {
            // The former join must let go of its rule, or two would ask for counts.
            this.join?.dispose();
            this.join = new(join, this);
        }

        /// <summary>Joins an event that takes everybody.</summary>
        public async void begin()
        {
            if (hasJoin || !running || !versionCheck || Text("join_method") != "Auto" || ServerTime.Now >= joinCutoffTime)
                return;
            // For a team event the alliance has to meet the requirement, and a player without one
            // doesn't join.
            VexmorObject? who = Text("object") == "alliance" ? Game.Me!.alliance : Game.Me;
            if (who == null || type.hasColumn("join_req") && !type.getVXM("join_req", who: who).canAfford())
                return;
            ServerRequest reply = await new ServerBase.EventsJoin(id);
            // hasJoin is looked at again because a join may have been set while the server was
            // answering.
            if (!reply.wasSuccessful || hasJoin || Values.Text(reply.parsed!.GetValueOrDefault("joined")) != "1" || reply.parsed!["join"] is not Map joined)
                return;
            // Kept in the shared list too, so that an EventSync created later finds the join
            // without asking the server.
            _Joins.Add(joined);
            setJoin(joined);
            onJoined?.Invoke();
        }

        async void updateSingleEvent()
        {
            // Checked every second: an event starting at 1000 is asked for at 1060 at the
            // earliest.
            if (ServerTime.Now < startTime + Settled)
                return;
            onStarting?.Invoke();
            // The timer ends before the request, or the next tick would ask again while the answer
            // is awaited.
            _eventStart?.dispose();
            _eventStart = null;
            ServerRequest reply = await new ServerBase.EventsSingleUpdate(id);
            // The phase comes from this map, so the event can only start running once a new one is
            // here. After a failed request it stays planned, and begin does nothing.
            if (reply.wasSuccessful && reply.parsed!.GetValueOrDefault("event") is Map now)
                dictionary = now;
            onStarted?.Invoke();
            begin();
        }

        public void dispose()
        {
            _eventStart?.dispose();
            join?.dispose();
        }
    }

    /// <summary>The player's, or their team's, part in an event. Where a rule says what counts, the server counts again when that changes.</summary>
    public sealed class Join
    {
        /// <summary>Seconds that at least lie between two counts.</summary>
        const int Rest = 30;

        readonly Event _event;
        VexmorMLNode? _vxm;
        bool _busy;

        public Join(Map dictionary, Event joined)
        {
            (this.dictionary, _event) = (dictionary, joined);
            if (!joined.running || !joined.type.hasColumn("scoring_method") || joined.type.getString("scoring_method") != "VXM")
                return;
            _vxm = joined.type.getVXM("scoring");
            _vxm.activateEvents(Rest);
            _vxm.onProgress += vxmProgress;
            // The score may already lag behind when the join is made, so it is compared at once.
            vxmProgress(_vxm);
        }

        public Map dictionary { get; private set; }
        public int eventId => Values.IntOrZero(dictionary.GetValueOrDefault("event_id"));
        public double score => Values.Double(dictionary.GetValueOrDefault("score"));
        public int league => Values.IntOrZero(dictionary.GetValueOrDefault("league"));
        public int room => Values.IntOrZero(dictionary.GetValueOrDefault("room"));
        public TypeRow? leagueType => TypeSelect.Select("event_leagues", league);

        void vxmProgress(VexmorML rule)
        {
            // Once the event no longer runs, the next progress report ends the listening.
            if (!_event.running)
                dispose();
            else if (!_busy && rule.progress() != score)
                updateProgress();
        }

        async void updateProgress()
        {
            // Progress made during a request starts no second one.
            _busy = true;
            ServerRequest reply = await new ServerBase.EventsScoreUpdate(_event.id);
            _busy = false;
            // score reads from this map, so the comparison in vxmProgress uses the new count from
            // here on.
            if (reply.wasSuccessful && reply.parsed!.GetValueOrDefault("join") is Map now)
                dictionary = now;
        }

        public void dispose()
        {
            _vxm?.dispose();
            // Makes a repeated dispose harmless, as both vxmProgress and the event may call it.
            _vxm = null;
        }
    }
}
