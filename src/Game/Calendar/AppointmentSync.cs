namespace Ridar;

/// <summary>Watches the player's timed jobs, and tells when the time of one has run out.</summary>
public sealed partial class AppointmentSync : Component
{
    readonly List<Appointment> _appointments = [];
    TickingTimer _t = null!;
    VexmorRowSet _rowSet = null!;

    /// <summary>Those that are over when this begins are not told of.</summary>
    public event Action<VexmorRow>? onAppointmentReady;

    protected override void OnCreate()
    {
        _t = new(Helpers.settingFloat("appointment_sync_freq"), onTick);
        _rowSet = Game.Me!.getRowSet("appointments");
        foreach (VexmorRow row in _rowSet)
            appointmentAdded(row);
        _rowSet.onAdd += appointmentAdded;
    }

    void appointmentAdded(VexmorRow row) => _appointments.Add(new(this, row));

    void onTick()
    {
        foreach (Appointment appointment in _appointments.ToArray())
            appointment.tick();
    }

    protected override void OnDestroy()
    {
        _t.dispose();
        _rowSet.onAdd -= appointmentAdded;
        _appointments.ForEach(static appointment => appointment.dispose());
        _appointments.Clear();
    }
}
