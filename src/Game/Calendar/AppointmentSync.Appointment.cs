/*
 * Turns an appointment row into a timer ending at start_time plus duration, which reports to its
 * owner and leaves the owner's list when deleted.
 */
namespace Ridar;

public sealed partial class AppointmentSync
{
    sealed class Appointment(AppointmentSync owner, VexmorRow row) : TimedRow(row)
    {
        public override int endTime => row.getInt("start_time") + row.getInt("duration");

        protected override void becameReady() => owner.onAppointmentReady?.Invoke(row);

        protected override void deleted() => owner._appointments.Remove(this);
    }
}
