namespace GameServer;

/// <summary>Pays the milestones of a track that the player has passed since the last claim.</summary>
abstract class MilestoneClaim : Command
{
    protected void Claim(int id, int upTo)
    {
        IDesignRow track = Rules.Design("payouts_milestones", id) ?? throw new Refusal(ReplyCode.Refused, "there is no such track");
        Row mine = Me["payouts_milestones"][id];
        int progress = (int)Math.Round(track.Rule("progress_ml", Rules).progressHuman()), last = mine.Int("last_claim_target");
        if (!track.Rule("req_ml", Rules).canAfford())
            Refuse("the track is not open to the player");
        List<object?> paid = [], claimed = [];
        foreach ((int target, IDesignRow row) in MilestoneTargets.Of(Rules, id, mine.Int("group_id")))
            if (target > last && target <= Math.Min(upTo, progress))
            {
                paid.AddRange(Pay(PayoutOf(row, mine)));
                claimed.Add(row.Id);
                mine["last_claim_target"] = target;
                mine["last_claim_time"] = Now;
                mine.Add("claims", 1);
            }
        if (claimed.Count == 0)
            Refuse("nothing is due");
        Reply["paid"] = paid;
        Reply["milestone_claimed_ids"] = claimed;
    }

    private protected virtual VexmorMLNode PayoutOf(IDesignRow milestone, Row track) => milestone.Rule("payout_ml", Rules);
}
