/*
 * Frees a worker whose time is up, together with the row it has worked on.
 */
namespace GameServer;

/// <summary>A worker has done the task, and is free again.</summary>
sealed class WorkersComplete : Command
{
    protected override void Run()
    {
        Row worker = Me["workers"].Find(Int("workerId")) ?? throw new Refusal(ReplyCode.Refused, "there is no such worker");
        if (worker.Int("work_start") == 0 || Now < worker.Int("work_start") + worker.Int("duration"))
            Refuse("the work is not done");
        // The target may be gone by now; the worker becomes free all the same.
        if (worker.Text("target").Split('|', 2) is [var set, var key] && Me[set].Find(key) is { } target)
            target["worker"] = 0;
        (worker["work_start"], worker["target"]) = (0, "");
    }
}
