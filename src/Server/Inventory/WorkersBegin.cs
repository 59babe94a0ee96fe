namespace GameServer;

/// <summary>Sets a worker to work on something that the player has, named by its set and its key: "appointments|3".</summary>
sealed class WorkersBegin : Command
{
    protected override void Run()
    {
        int which = Int("whichId");
        bool any = Text("reference") == "Any";
        Row worker = Me["workers"].FirstOrDefault(row => row.Int(any ? "type" : "id") == which && row.Int("work_start") == 0)
            ?? throw new Refusal(ReplyCode.Refused, "no such worker is free");
        Row target = Find(Text("targetRowKey")) ?? throw new Refusal(ReplyCode.Refused, "there is nothing of that name to work on");
        if (target.Int("worker") > 0)
            Refuse("somebody works on it already");
        (target["worker"], worker["work_start"], worker["target"]) = (worker.Int("id"), Now, Text("targetRowKey"));
    }

    /// <summary>Only what the client knows of.</summary>
    Row? Find(string name) => name.Split('|', 2) is [var set, var key] && World.RowSets.Keys("user", set) != null ? Me[set].Find(key) : null;
}
