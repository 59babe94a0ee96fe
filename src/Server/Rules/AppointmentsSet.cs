/*
 * Charges for a new appointment and stores it at level 1, starting now. Duration and number are
 * tested before the charge.
 */
namespace GameServer;

sealed class AppointmentsSet : AppointmentCommand
{
    const int Longest = 30 * Seconds.Day;

    protected override void Run()
    {
        IDesignRow type = Type(Int("typeId"));
        int duration = Int("custom_duration");
        // Rows count whether or not their time is up, so unclaimed appointments block new ones.
        if (duration is < 1 or > Longest || Me["appointments"].Count(row => row.Int("type") == type.Id) >= type.Int("max_concurrent"))
            Refuse("there are too many already, or it would take no time or too long");
        Charge(type.Rule("scheduling_cost", Rules));
        Row appointment = Me["appointments"].Add();
        (appointment["type"], appointment["start_time"], appointment["duration"], appointment["level"]) = (type.Id, Now, duration, 1);
    }
}
