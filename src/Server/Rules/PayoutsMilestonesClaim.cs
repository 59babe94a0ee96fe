namespace GameServer;

/// <summary>Pays the milestones that the player has passed since the last claim, up to the one asked for.</summary>
sealed class PayoutsMilestonesClaim : Command
{
    protected override void Run()
    {
        int id = Int("payoutMilestonesId"), asked = Int("claimTarget");
        DesignRow track = Design["payouts_milestones"][id] ?? throw new Refusal(ReplyCode.Refused, "there is no such track");
        Row mine = Me["payouts_milestones"][id];
        int progress = (int)Math.Round(Rule(track["progress_ml"]).progressHuman()), last = mine.Int("last_claim_target");
        if (!Rule(track["req_ml"]).canAfford())
            Refuse("the track is not open to the player");
        List<object?> paid = [], claimed = [];
        foreach ((int target, DesignRow row) in MilestoneTargets.Of(Rows(track, mine.Int("group_id")), static (row, column) => row.Int(column)))
            if (target > last && target <= Math.Min(asked, progress))
            {
                paid.AddRange(Pay(Rule(row["payout_ml"])));
                claimed.Add(row.Id);
                mine["last_claim_target"] = target;
                mine.Add("claims", 1);
            }
        if (claimed.Count == 0)
            Refuse("nothing is due");
        Reply["paid"] = paid;
        Reply["milestone_claimed_ids"] = claimed;
    }

    List<DesignRow> Rows(DesignRow track, int group)
    {
        IEnumerable<int> tracks = (track["target_overrides"] as List<object?> ?? []).ConvertAll(Values.Int).Append(track.Id);
        return [.. tracks.SelectMany(each => Design[Design["payouts_milestones"][each]!.Text("type_table")])
            .Where(row => (row["active"] is null || row.Int("active") == 1) && (group == 0 || row["group_id"] is null || row.Int("group_id") == group))];
    }
}
