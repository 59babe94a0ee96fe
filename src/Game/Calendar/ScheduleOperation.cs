using Operation = Ridar.BootStrap.BootStrapLayer.Operation;

namespace Ridar;

sealed class ScheduleOperation : StartOperation
{
    public override Operation Operation => Operation.SchedulerSync;
    public override bool IsDue => TypeSelect.Exists("scheduler_threads");

    public override Task Run() => Await.Callback(Scheduler.Bootstrap);
}
