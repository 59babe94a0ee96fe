namespace GameServer;

/// <summary>A command about one occasion of a feature, which the calendar's data names by that key.</summary>
abstract class OccasionCommand(string feature) : Command
{
    protected sealed override void Run()
    {
        int id = Int("schedulerId");
        if (Calendar.Find(Design["calendar"], id) is not { } occasion || !IsOf(occasion))
            throw new Refusal(ReplyCode.Refused, "the calendar has no such event");
        Run(occasion, Me["scheduler_data"][id]);
    }

    internal bool IsOf(Occasion occasion) => occasion.Data.ContainsKey(feature);

    internal abstract void Run(Occasion occasion, Row mine);
}
