namespace GameServer;

/// <summary>
/// Ends what began for the player so long ago that the game no longer has it in its calendar. It is settled all the same. Or the player has
/// been told of what was left over for them.
/// </summary>
sealed class SchedulerSetFlag : Command
{
    protected override void Run()
    {
        int id = Int("schedulerId");
        if (Text("flag") == "told" && Flag("value"))
        {
            Me["scheduler_data"].Find(id)?.Remove(OccasionEnd.LeftOver);
            return;
        }
        if (Text("flag") != "ended" || !Flag("value") || Me["scheduler_data"].Find(id) is not { } mine)
            throw new Refusal(ReplyCode.Refused, "only what has begun can be ended");
        if (Calendar.Find(Design["calendar"], id) is { } occasion && World.Features.Each<OccasionEnd>(Call).FirstOrDefault(end => end.IsOf(occasion)) is { } feature)
            feature.Run(occasion, mine);
        else
            mine["ended"] = 1;
    }
}
