/*
 * Turns one mission row of the server into one of five states and tells when it starts or stops
 * being claimable. The constructor listens to the row and to the progress of the type's "requires"
 * node; both lead to Changed, which puts the work off by a frame, and then determineState picks
 * the state. A change of claimable goes to onClaimableUpdated and, through Tell, to the
 * MissionSync components. Whoever drops a mission must call dispose, which takes the handlers off
 * again.
 */
namespace Ridar;

public sealed partial class MissionSync
{
    /// <summary>One that the player has, and whether it can be claimed.</summary>
    public sealed class Mission : StateMachine
    {
        readonly VexmorMLNode _ml;
        bool _isScheduled;

        internal Mission(VexmorRow row)
        {
            (pRow, groupId, _ml) = (row, row.type!.getInt("group"), row.type.getVXM("requires"));
            row.onUpdate += Changed;
            _ml.onProgress += Changed;
            _ml.activateEvents(0);
            Changed(row);
        }

        /// <summary>It has become claimable, or is so no longer.</summary>
        public event Action<Mission>? onClaimableUpdated;

        public VexmorRow pRow { get; }
        public int groupId { get; }
        public int id => pRow.getInt("type");
        public bool claimable => state is StateClaimable;
        public bool isClaimed => pRow.getInt("claimed") == 1;
        /// <summary>
        /// An end of 0 or less means none: such a row does not expire here.
        /// </summary>
        public bool isExpired => pRow.getInt("expiration_time") is >= 1 and var end && end < ServerTime.Now;
        public bool isActive => !isClaimed && !isExpired && pRow.getInt("active") == 1;

        public void determineState()
        {
            bool was = claimable;
            // The order counts: isActive is false for claimed and expired rows too, so asking it
            // first would make them StateDisabled.
            Type next = isClaimed ? typeof(StateClaimed)
                : isExpired ? typeof(StateExpired) : !isActive ? typeof(StateDisabled) : _ml.canAfford() ? typeof(StateClaimable) : typeof(StateActive);
            if (state?.GetType() != next)
                toState(next);
            if (was == claimable)
                return;
            onClaimableUpdated?.Invoke(this);
            if (claimable)
                Tell(sync => sync.onMissionBecomeClaimable?.Invoke(pRow));
            Tell(static sync => sync.onClaimableCountChange?.Invoke());
        }

        public override void dispose()
        {
            pRow.onUpdate -= Changed;
            _ml.onProgress -= Changed;
            _ml.dispose();
            base.dispose();
        }

        void Changed(VexmorML rule) => Changed(pRow);

        /// <summary>Once in the next frame, however much has changed.</summary>
        void Changed(VexmorRow row)
        {
            if (_isScheduled)
                return;
            _isScheduled = true;
            Game.WaitOneFrame(() =>
            {
                // Cleared before the work, so a change that determineState causes is not lost but
                // books another frame.
                _isScheduled = false;
                // Forget may have dropped this mission since. A new one is in the table by now, as
                // its creator stores it right after the constructor.
                if (_Missions.ContainsValue(this))
                    determineState();
            });
        }

        public abstract class ParentState : State<Mission>;

        sealed class StateActive : ParentState;
        sealed class StateClaimable : ParentState;
        sealed class StateClaimed : ParentState;
        sealed class StateExpired : ParentState;
        sealed class StateDisabled : ParentState;
    }
}
