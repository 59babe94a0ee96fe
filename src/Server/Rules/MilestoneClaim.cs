namespace GameServer;

/// <summary>Pays the milestones of a track that the player has passed since the last claim.</summary>
abstract class MilestoneClaim : Command
{
    /// <summary>Gives the numbers of the milestones that were due.</summary>
    protected List<object?> Claim(int id, int upTo)
    {
        if (!Rules.Row("payouts_milestones", id).Rule("req_ml", Rules).canAfford())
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
            paid.AddRange(Payer.Pay(payoutOf?.Invoke(row, mine) ?? PayoutOf(call.Rules, id, row), call));
            claimed.Add(row.Id);
            mine["last_claim_target"] = target;
            mine["last_claim_time"] = call.World.Now;
            mine.Add("claims", 1);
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

    private protected virtual VexmorMLNode PayoutOf(IDesignRow milestone, Row track) => PayoutOf(Rules, Values.Int(track.Key), milestone);

    static VexmorMLNode PayoutOf(RuleWorld rules, int track, IDesignRow milestone) =>
        milestone.Rule("payout_ml", rules, EconomyLevel.Factor(rules, Values.Text(rules.Row("payouts_milestones", track).Value("economy_payout_func_column"))));
}
