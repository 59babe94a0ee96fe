namespace GameServer;

/// <summary>Pays what the progress of a track has passed since the last claim, up to a target. Several tracks can be claimed together.</summary>
sealed class RewardMilestonesClaim : Command
{
    protected override void Run()
    {
        List<object?> paid = [];
        foreach (string track in Text("rewardMilestoneType").Split(',', StringSplitOptions.TrimEntries))
            Claim(Values.IntOrZero(track), Int("claimTarget"), paid);
        Reply["paid"] = paid;
    }

    void Claim(int id, int upTo, List<object?> paid)
    {
        IDesignRow track = Rules.Design("reward_milestones", id) ?? throw new Refusal(ReplyCode.Refused, "there is no such track");
        VexmorMLNode progress = track.Rule("progress_ml", Rules);
        if (track.Int("active") != 1 || !track.Rule("req_ml", Rules).canAfford() || !progress.canAfford())
            Refuse("the track is not open to the player");
        Row mine = Me["reward_milestones"][id];
        int last = mine.Int("last_claim"), reached = (int)Math.Min(upTo, progress.progressHuman());
        List<(int Target, IDesignRow Row)> due = [];
        foreach (IDesignRow row in RewardLadder.Of(Rules, id))
            for (int? next = RewardTarget.Of(row).NextClaim(last); next <= reached; next = RewardTarget.Of(row).NextClaim(next.Value))
                due.Add((next.Value, row));
        if (due.Count == 0)
            Refuse("nothing is due");
        foreach ((int target, IDesignRow row) in due.OrderBy(static one => one.Target))
        {
            paid.AddRange(Pay(row.Rule("payout", Rules)));
            mine["last_claim"] = target;
        }
    }
}
