namespace Ridar;

/// <summary>Workers that are busy on a task for a while, and the rows that they work on.</summary>
public sealed class WorkersSync : Component
{
    public static bool IsBeingWorkedOn(VexmorRow row) => row.getInt("worker") > 0;

    public static VexmorRow? GetWorker(VexmorRow row) => row.rowSet.vexmorObject.getRowSet("workers").get(row.getInt("worker"));

    /// <summary>-1 when nobody works on it.</summary>
    public static int EndTime(VexmorRow row) => GetWorker(row) is { } worker ? worker.getInt("work_start") + worker.getInt("duration") : -1;

    public static int TimeLeft(VexmorRow row) => Math.Max(0, EndTime(row) - ServerTime.Now);

    /// <summary>The share that is still to do: 1 at the start, 0 at the end.</summary>
    public static float TimeLeftProgress(VexmorRow row) => GetWorker(row)?.getInt("duration") is > 0 and var duration ? (float)TimeLeft(row) / duration : 0;

    /// <param name="target">The player, where nobody else is given.</param>
    public static bool HasAvailableWorkerOfType(int typeId, VexmorObject? target = null) =>
        (target ?? Game.Me!).getRowSet("workers").Any(worker => worker.getInt("type") == typeId && worker.getInt("work_start") == 0);
}
