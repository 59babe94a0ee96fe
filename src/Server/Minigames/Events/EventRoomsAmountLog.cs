namespace GameServer;

/// <summary>The game has shown all that the track of an event counted so far: what comes from now on are new plays.</summary>
sealed class EventRoomsAmountLog : Command
{
    protected override void Run()
    {
        int group = Int("eventBingoRoomId");
        if (Rules.Design("event_bingo_groups", group) is not { } row || row.Int("payouts_milestones_id") is not (> 0 and var track))
            throw new Refusal(ReplyCode.Refused, "there is no such event, or it has no track");
        Me["event_bingo_groups"][group]["amount_confirmed"] = (int)Math.Round(Rules.Row("payouts_milestones", track).Rule("progress_ml", Rules).progressHuman());
    }
}
