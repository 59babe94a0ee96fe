/*
 * Fetches the calendar at startup through Scheduler.Bootstrap, which also arranges the daily
 * renewal.
 */
using Operation = Ridar.BootStrap.BootStrapLayer.Operation;

namespace Ridar;

sealed class ScheduleOperation : StartOperation
{
    public override Operation Operation => Operation.SchedulerSync;

    public override Task Run() => Scheduler.Bootstrap();
}
