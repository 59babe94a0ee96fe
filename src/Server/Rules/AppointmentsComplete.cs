namespace GameServer;

sealed class AppointmentsComplete : AppointmentCommand
{
    protected override void Run()
    {
        Row appointment = Appointment();
        DesignRow type = Type(appointment.Int("type"));
        if (Now < appointment.Int("start_time") + appointment.Int("duration"))
            Refuse("its time is not up");
        Reply["paid"] = Pay(Rule(type["payout_ml"], appointment.Int("level")));
        Me["appointments"].Delete(appointment);
    }
}
