/*
 * Commands for scheduled events and appointments, each of which hands its ints and flags to
 * ServerCommand and leaves the reply to the callback. An appointment is started from a typeId,
 * while completing, upgrading or cancelling it takes an appointmentId.
 */
namespace Ridar;

public partial class ServerBase
{
    /// <summary>
    /// Hindsight and foresight are sent as given, without a check of sign or range here.
    /// </summary>
    public sealed class SchedulerSync(int hindsight, int foresight, Reply? callback = null)
        : ServerCommand("SchedulerSync", null, callback, ("hindsight", hindsight), ("foresight", foresight));

    public sealed class SchedulerSetFlag(int schedulerId, string flag, int value, Reply? callback = null)
        : ServerCommand("SchedulerSetFlag", null, callback, ("schedulerId", schedulerId), ("flag", flag), ("value", value));

    /// <summary>
    /// The threadId argument goes under the key thread.
    /// </summary>
    public sealed class SchedulerGetNextEvent(int threadId, Reply? callback = null)
        : ServerCommand("SchedulerGetNextEvent", null, callback, ("thread", threadId));

    /// <summary>
    /// typeId is not the appointmentId that the three commands below expect, though both are ints.
    /// </summary>
    public sealed class AppointmentsSet(int typeId, int customDuration, Reply? callback = null)
        : ServerCommand("AppointmentsSet", null, callback, ("typeId", typeId), ("custom_duration", customDuration));

    public sealed class AppointmentsComplete(int appointmentId, Reply? callback = null)
        : ServerCommand("AppointmentsComplete", null, callback, ("appointmentId", appointmentId));

    public sealed class AppointmentsUpgrade(int appointmentId, Reply? callback = null)
        : ServerCommand("AppointmentsUpgrade", null, callback, ("appointmentId", appointmentId));

    public sealed class AppointmentsCancel(int appointmentId, Reply? callback = null)
        : ServerCommand("AppointmentsCancel", null, callback, ("appointmentId", appointmentId));

    public sealed class RollCall(int rollcall, Reply? callback = null) : ServerCommand("RollCall", null, callback, ("rollCall", rollcall));
}
