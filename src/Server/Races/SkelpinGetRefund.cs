namespace GameServer;

/// <summary>The player leaves the queue before their race begins, and gets back what it cost.</summary>
sealed class SkelpinGetRefund : Command
{
    protected override void Run()
    {
        Row mine = Race.Of(Me);
        if (!Race.IsDriving(Me) || mine.Int("active_tournament_start") <= Now || Me["tournament_joins"].Find(mine.Int("active_tournament_id")) is not { } join)
            throw new Refusal(ReplyCode.Refused, "the player waits for no race");
        Reply["paid"] = Pay(Rule(Design["tournaments"][mine.Int("active_tournament_type")]?["join_cost"]));
        Me["tournament_joins"].Delete(join);
        Race.Leave(Me);
    }
}
