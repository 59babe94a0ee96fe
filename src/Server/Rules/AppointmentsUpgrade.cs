/*
 * Raises an appointment by one level once CanUpgrade agrees, and takes the price first.
 */
namespace GameServer;

sealed class AppointmentsUpgrade : AppointmentCommand
{
    protected override void Run()
    {
        Row appointment = Find();
        IDesignRow type = Type(appointment.Int("type"));
        if (!Appointment.CanUpgrade(Rules, type, Rules.Wrap(appointment)))
            Refuse("it has its highest level, or the player lacks what the next one takes");
        // A number here is taken from the appointment's own experience; null means that the type's
        // "upgrade_cost" is charged.
        if (Appointment.ExperienceForNext(type, Rules.Wrap(appointment)) is { } experience)
            appointment.Add("xp_amount", -experience);
        else
            Charge(type.Rule("upgrade_cost", Rules));
        appointment["level"] = appointment.Int("level") + 1;
    }
}
