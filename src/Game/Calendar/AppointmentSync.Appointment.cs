namespace Ridar;

public sealed partial class AppointmentSync
{
    sealed class Appointment : StateMachine
    {
        readonly AppointmentSync _appointmentSync;
        readonly VexmorRow _row;

        public Appointment(AppointmentSync owner, VexmorRow row)
        {
            (_appointmentSync, _row) = (owner, row);
            row.onBeforeDelete += onBeforeDelete;
            detectState();
        }

        int endTime => _row.getInt("start_time") + _row.getInt("duration");
        int timeLeft => Math.Max(0, endTime - ServerTime.Now);

        void detectState()
        {
            if (timeLeft < 1)
                toState<StateReady>();
            else
                toState<StatePending>();
        }

        /// <summary>One that was deleted in the same tick has no state any more.</summary>
        public void onTick() => (state as ParentState)?.onTick();

        void onBeforeDelete(VexmorRow row) => _appointmentSync.onBeforeDelete(this);

        public override void dispose()
        {
            base.dispose();
            _row.onBeforeDelete -= onBeforeDelete;
        }

        abstract class ParentState : State<Appointment>
        {
            public virtual void onTick() { }
        }

        sealed class StatePending : ParentState
        {
            public override void onTick()
            {
                if (_m.timeLeft > 0)
                    return;
                Appointment appointment = _m;
                toState<StateReady>();
                appointment._appointmentSync.onAppointmentReady?.Invoke(appointment._row);
            }
        }

        /// <summary>The server may give it time again.</summary>
        sealed class StateReady : ParentState
        {
            VexmorRow _row = null!;

            public override void enter()
            {
                _row = _m._row;
                _row.onUpdate += Look;
            }

            public override void exit()
            {
                _row.onUpdate -= Look;
                base.exit();
            }

            void Look(VexmorRow row)
            {
                if (_m.timeLeft > 0)
                    toState<StatePending>();
            }
        }
    }
}
