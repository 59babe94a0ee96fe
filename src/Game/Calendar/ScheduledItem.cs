/*
 * Follows one calendar entry through pending, active and ended. The constructor picks the state
 * that fits the server's time, and the pending and active states then check the clock each second.
 * Each reports through Scheduler before moving on, so listeners hear of the change while the item
 * is still in its old state. Items form a tree through setParent, which Scheduler calls once the
 * list is filled.
 */
namespace Ridar;

public static partial class Scheduler
{
    /// <summary>A feature with its time. It tells the calendar when that comes and when it is over.</summary>
    public sealed class ScheduledItem : StateMachine
    {
        readonly List<ScheduledItem> _children = [];

        public ScheduledItem(Map rowData)
        {
            this.rowData = rowData;
            id = Values.Int(rowData["id"]);
            threadTypeId = Values.Int(rowData["thread"]);
            startTime = Values.Int(rowData["start_time"]);
            endTime = Values.Int(rowData["end_time"]);
            data = rowData["data"] is "" ? [] : Json.ParseMap(Values.Text(rowData["data"]));
            // An item already running or over starts in that state directly, so its beginning is
            // not reported; LiveOpsSync finds such items by going through the list.
            toState(active ? new StateActive() : started ? new StateEnded() : new StatePending());
        }

        /// <summary>As the server sent it.</summary>
        public Map rowData { get; }
        public int id { get; }
        public int threadTypeId { get; }
        public TypeRow? thread => TypeSelect.Select("scheduler_threads", threadTypeId);
        public int triggerTypeId => Values.Int(rowData["trigger"]);
        public TypeRow? trigger => TypeSelect.Select("scheduler_triggers", triggerTypeId);
        public int typeId => Values.Int(rowData["type_id"]);
        public string category => Values.Text(rowData["category"]);

        /// <summary>The first and the last second.</summary>
        public int startTime { get; }
        public int endTime { get; }

        public bool started => ServerTime.Now >= startTime;
        /// <summary>
        /// The last second still counts: with an end of 200 the item is active at 200 and ended
        /// from 201.
        /// </summary>
        public bool ended => endTime < ServerTime.Now;
        public bool active => started && !ended;
        public int timeLeft => active ? endTime - ServerTime.Now : 0;
        public int timeUntilStart => Math.Max(0, startTime - ServerTime.Now);

        /// <summary>Its time was seen to be over.</summary>
        internal bool IsOver => ended || state is StateEnded;

        /// <summary>What the feature needs to know; null when that is no object. All share it, so nobody changes it.</summary>
        public Map? data { get; }

        public ScheduledItem? parent { get; private set; }
        public IReadOnlyList<ScheduledItem> children => _children;

        internal void setParent(ScheduledItem parent)
        {
            // ProcessList sets the parents of all items at each renewal; without this check a
            // child would be listed twice.
            if (this.parent == parent)
                return;
            this.parent = parent;
            parent._children.Add(this);
        }

        public abstract class ParentState : State<ScheduledItem>
        {
            TickingTimer? _t;

            /// <summary>Looks at the clock now, and then every second.</summary>
            protected void Watch(Action check)
            {
                check();
                // The first check may already have left the state, and a timer made after that
                // would not be disposed by exit.
                if (!exited)
                    _t = new(1, check);
            }

            public override void exit()
            {
                base.exit();
                _t?.dispose();
            }
        }

        public sealed class StatePending : ParentState
        {
            public override void enter() => Watch(checkStarted);

            void checkStarted()
            {
                if (exited || _m.timeUntilStart >= 1)
                    return;
                // If the whole span passed between two checks, StateActive finds no time left on
                // entering, so the beginning and the end are both reported, in that order.
                ReportBecameActive(_m);
                toState<StateActive>();
            }
        }

        public sealed class StateActive : ParentState
        {
            public override void enter() => Watch(checkEnded);

            void checkEnded()
            {
                // With an end of 200 this is reached at 200, one second before ended turns true.
                // IsOver therefore looks at the state as well, so that listeners who act on the
                // report find the item over.
                if (exited || _m.timeLeft >= 1)
                    return;
                ReportBecomeEnded(_m);
                toState<StateEnded>();
            }
        }

        public sealed class StateEnded : ParentState;
    }
}
