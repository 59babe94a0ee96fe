namespace Ridar;

/// <summary>Gives what the player has reached in an event, and not taken before its end.</summary>
sealed class CheckEventRewards : PlayerStep
{
    public override string Name => "checkEventRewards";
    public override string After => "checkVIPMonthlyPayout";
    public override bool IsDue => Waiting != null;

    static VexmorRow? Waiting => Game.Me!.getRowSet(ScoredEvent.Ladders).FirstOrDefault(static row => row["left_over"] is List<object?> { Count: > 0 });

    public override async Task Run()
    {
        TypeRow ladder = Waiting!.type!;
        await ModalItemsReceived.Make(await new ServerBase.RewardMilestonesClaim([ladder.id], 0), new("{0} prizes", new StringLocalized(ladder.getString("name"))));
    }
}
