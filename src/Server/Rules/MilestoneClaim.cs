namespace GameServer;

/// <summary>Pays the milestones of a track that the player has passed since the last claim.</summary>
abstract class MilestoneClaim : Command
{
    /// <summary>Gives the numbers of the milestones that were due.</summary>
    protected List<object?> Claim(int id, int upTo)
    {
        IDesignRow track = Rules.Design("payouts_milestones", id) ?? throw new Refusal(ReplyCode.Refused, "there is no such track");
        if (!track.Rule("req_ml", Rules).canAfford() || !World.Features.Each<MilestoneCondition>(Call).All(feature => feature.Allows(id)))
            Refuse("the track is not open to the player");
        (List<object?> paid, List<object?> claimed) = PayDue(Call, id, upTo, PayoutOf);
        if (claimed.Count == 0)
            Refuse("nothing is due");
        Reply["paid"] = paid;
        Reply["milestone_claimed_ids"] = claimed;
        return claimed;
    }

    /// <summary>The same for a track that ends before its player has claimed all. Also tells which milestones were due.</summary>
    public static (List<object?> Paid, List<object?> Claimed) PayDue(Call call, int id, int upTo = int.MaxValue, Func<IDesignRow, Row, VexmorMLNode>? payoutOf = null)
    {
        Row mine = call.Me["payouts_milestones"][id];
        List<object?> paid = [], claimed = [];
        foreach ((int target, IDesignRow row) in Due(call, id, upTo))
        {
            paid.AddRange(Payer.Pay(payoutOf?.Invoke(row, mine) ?? MilestonePayout.Of(call.Rules, id, row), call));
            claimed.Add(row.Id);
            mine["last_claim_target"] = target;
            mine["last_claim_time"] = call.World.Now;
            mine.Add("claims", 1);
            Repeat(call, id, mine);
        }
        return (paid, claimed);
    }

    /// <summary>What the player has reached and not yet claimed.</summary>
    public static List<(int Target, IDesignRow Row)> Due(Call call, int id, int upTo = int.MaxValue)
    {
        Row mine = call.Me["payouts_milestones"][id];
        int progress = (int)Math.Round(call.Rules.Row("payouts_milestones", id).Rule("progress_ml", call.Rules).progressHuman()), last = mine.Int("last_claim_target");
        return MilestoneTargets.Of(call.Rules, id, mine.Int("group_id")).FindAll(one => one.Target > last && one.Target <= Math.Min(upTo, progress));
    }

    private protected virtual VexmorMLNode PayoutOf(IDesignRow milestone, Row track) => MilestonePayout.Of(Rules, Values.Int(track.Key), milestone);

    /// <summary>The last reward of some tracks comes again and again. Each time it uses up the points that led there from the one before.</summary>
    static void Repeat(Call call, int id, Row mine)
    {
        if (call.Rules.Row("payouts_milestones", id).Int("last_uses_up") is not (> 0 and var points) ||
            MilestoneTargets.Of(call.Rules, id, mine.Int("group_id")) is not [.., var before, var last] ||
            mine.Int("last_claim_target") < last.Target)
            return;
        mine["last_claim_target"] = before.Target;
        mine.Add("final_reward_claims", 1);
        Row currency = call.Me["currencies"][points];
        foreach (string column in (ReadOnlySpan<string>)["amount", "amount_confirmed"])
            currency[column] = Math.Max(before.Target, currency.Int(column) - (last.Target - before.Target));
    }
}
