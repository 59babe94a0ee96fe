namespace Ridar;

/// <summary>
/// Jobs that the player schedules and collects when their time is up. Each request first looks whether the server could agree:
/// 1 means that it was sent, anything below names what stood against it.
/// </summary>
public static class Appointments
{
    public static event Reply? onAppointmentComplete;
    public static event Reply? onAppointmentSet;
    public static event Reply? onAppointmentCancel;
    public static event Reply? onAppointmentUpgrade;

    static Appointments() => Statics.OnReset(() =>
    {
        onAppointmentComplete = onAppointmentSet = onAppointmentCancel = onAppointmentUpgrade = null;
        ModalOpen = false;
    });

    /// <summary>A screen of the feature is open.</summary>
    public static bool ModalOpen { get; set; }

    static VexmorRowSet Rows => Game.Me!.getRowSet("appointments");

    /// <summary>-2: too dear, -3: too many at once, -5: not available.</summary>
    public static int AppointmentSet(int typeId, int customDuration)
    {
        TypeRow type = TypeSelect.Select("appointments", typeId)!;
        if (!type.getVXM("scheduling_cost").canAfford())
            return -2;
        if (Rows.where("type", "=", typeId).count >= type.getInt("max_concurrent"))
            return -3;
        if (!Appointment.IsActive(RuleWorld.Instance, type))
            return -5;
        _ = new ServerBase.AppointmentsSet(typeId, customDuration, request => onAppointmentSet?.Invoke(request));
        return 1;
    }

    /// <summary>-2: there is none of that id, -3: its time is not up, -4: not available.</summary>
    public static int AppointmentComplete(int appointmentId)
    {
        if (Rows.get(appointmentId) is not { } appointment)
            return -2;
        if (ServerTime.Now < Appointment.End(appointment))
            return -3;
        if (!IsActive(appointment))
            return -4;
        _ = new ServerBase.AppointmentsComplete(appointmentId, request => onAppointmentComplete?.Invoke(request));
        return 1;
    }

    public static bool AppointmentUpgrade(int appointmentId)
    {
        if (!UpgradeReady(appointmentId))
            return false;
        _ = new ServerBase.AppointmentsUpgrade(appointmentId, request => onAppointmentUpgrade?.Invoke(request));
        return true;
    }

    /// <summary>Below its highest level, and with the experience or the means for the next one.</summary>
    public static bool UpgradeReady(int appointmentId) =>
        Rows.get(appointmentId) is { type: { } type } appointment && Appointment.CanUpgrade(RuleWorld.Instance, type, appointment);

    /// <summary>-2: there is none of that id.</summary>
    public static int AppointmentCancel(int appointmentId)
    {
        if (Rows.get(appointmentId) == null)
            return -2;
        _ = new ServerBase.AppointmentsCancel(appointmentId, request => onAppointmentCancel?.Invoke(request));
        return 1;
    }

    public static int NextClaimTime(int id) => Rows.get(id) is { } appointment ? Appointment.End(appointment) : 0;

    /// <summary>The elapsed share of an appointment's time.</summary>
    public static float PercentProgress(int id) => Rows.get(id) is { } appointment && appointment.getInt("duration") is > 0 and var duration
        ? Math.Clamp((ServerTime.Now - appointment.getInt("start_time")) / (float)duration, 0, 1)
        : 0;

    public static int[] TimeLeftByType(int typeId) => new int[5];

    public static float[] PercentProgressByType(int typeId) => new float[5];

    static bool IsActive(VexmorRow appointment) => appointment.type is { } type && Appointment.IsActive(RuleWorld.Instance, type);
}
