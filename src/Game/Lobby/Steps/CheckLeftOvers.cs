namespace Ridar;

/// <summary>Shows in one window what ended events had left for the player. It was paid when they ended.</summary>
sealed class CheckLeftOvers : PlayerStep
{
    public override string Name => "checkLeftOvers";
    public override string After => "checkPassRewards";

    /// <summary>A piñata is broken at once.</summary>
    public override int Windows => Waiting.SelectMany(static row => VexmorML.Make(row["left_over"]).tokens)
        .Any(static token => token is VexmorMLLeafCell { rowSet: "pinatas" }) ? 3 : 1;

    public override bool IsDue => Waiting.Any();

    static IEnumerable<VexmorRow> Waiting => Game.Me!.getRowSet("scheduler_data").Where(static row => row["left_over"] is List<object?> { Count: > 0 });

    public override async Task Run()
    {
        VexmorMLNode paid = VexmorML.Make("[]");
        foreach (VexmorRow ended in Waiting.ToList())
        {
            VexmorMLNode its = VexmorML.Make(ended["left_over"]);
            if ((await new ServerBase.SchedulerSetFlag(ended.getInt("id"), "told", 1)).wasSuccessful)
                paid.merge(its);
        }
        if (paid.tokens.Count > 0)
            await ModalItemsReceived.MakeLeftOver(paid, new("From your last events"));
    }
}
