namespace GameServer;

/// <summary>Closes what began for the player and is no longer in the calendar that the game has.</summary>
sealed class SchedulerSetFlag : Command
{
    protected override void Run()
    {
        if (Text("flag") != "ended" || !Flag("value") || Me["scheduler_data"].Find(Int("schedulerId")) is not { } mine)
            throw new Refusal(ReplyCode.Refused, "only what has begun can be ended");
        mine["ended"] = 1;
    }
}
