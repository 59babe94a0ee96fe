namespace GameServer;

/// <summary>
/// A ladder of rewards that runs with an event: it begins when the player joins, and is over with the event's last day. What was reached then
/// waits until it is claimed.
/// </summary>
sealed class EventLadder : EventJoined
{
    public const string Ladders = "reward_milestones";

    public override void Apply(LiveEvent joined)
    {
        if (joined.Type.Int(Ladders) is not (> 0 and var track) || joined.Type.Text("object") == "alliance")
            return;
        Row mine = Me[Ladders][track];
        End(mine, Call);
        mine["end_time"] = joined.Occasion.End;
        Me["currencies"][Currencies.EventPoints]["amount"] = 0;
    }

    static void End(Row ladder, Call call)
    {
        if (ladder.Int("end_time") == 0)
            return;
        int reached = (int)call.Rules.Row(Ladders, ladder.Int("type")).Rule("progress_ml", call.Rules).progressHuman();
        List<object?> waiting = ladder["left_over"] as List<object?> ?? [];
        waiting.AddRange(RewardLadder.Due(call.Rules, ladder.Int("type"), ladder.Int("last_claim"), reached).Select(static due => (object?)due.Row.Id));
        if (waiting.Count > 0)
            ladder["left_over"] = waiting;
        (ladder["last_claim"], ladder["end_time"]) = (0, 0);
    }

    static void EndAllThatAreOver(Call call)
    {
        foreach (Row ladder in call.Me[Ladders])
            if (ladder.Int("end_time") < call.World.Now)
                End(ladder, call);
    }

    /// <summary>Events end at midnight, or after the round that is on then.</summary>
    sealed class AtMidnight : NewDay
    {
        public override void Begin(int day)
        {
            if (!Round.IsOn(Me))
                EndAllThatAreOver(Call);
        }
    }

    sealed class ScoreRound : RoundEffect
    {
        public override void Apply(RoundReport report)
        {
            if (Me[Ladders].Any(ladder => ladder.Int("end_time") >= report.Round.Begun))
                Me["currencies"][Currencies.EventPoints].Add("amount", report.Daubs);
            EndAllThatAreOver(Call);
        }
    }
}
