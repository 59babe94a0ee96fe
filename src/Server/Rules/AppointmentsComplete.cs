/*
 * Pays a finished appointment according to its level, then deletes the row, so that a repeated
 * claim finds nothing and is refused.
 */
namespace GameServer;

sealed class AppointmentsComplete : AppointmentCommand
{
    protected override void Run()
    {
        Row appointment = Find();
        IDesignRow type = Type(appointment.Int("type"));
        if (Now < Appointment.End(Rules.Wrap(appointment)))
            Refuse("its time is not up");
        Reply["paid"] = Pay(type.Rule("payout_ml", Rules, appointment.Int("level")));
        Me["appointments"].Delete(appointment);
    }
}
