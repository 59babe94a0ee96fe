/*
 * Claims each track of a comma-separated list and gathers what they pay in one reply. Claim first
 * looks for rewards that EventLadder left over from a run that has ended, and pays only those;
 * otherwise it pays the steps of the current run that RewardLadder.Due finds.
 */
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
        if (Me["reward_milestones"].Find(id)?["left_over"] is List<object?> leftOver)
        {
            foreach (object? row in leftOver)
                paid.AddRange(Pay(Rules.Row("reward_milestone_targets", Values.Int(row)).Rule("payout", Rules)));
            Me["reward_milestones"][id].Remove("left_over");
            // The current run of the same track takes another claim.
            return;
        }
        IDesignRow track = Rules.Design("reward_milestones", id) ?? throw new Refusal(ReplyCode.Refused, "there is no such track");
        VexmorMLNode progress = track.Rule("progress_ml", Rules);
        if (track.Int("active") != 1 || !track.Rule("req_ml", Rules).canAfford() || !progress.canAfford())
            Refuse("the track is not open to the player");
        Row mine = Me["reward_milestones"][id];
        // The lower bound wins: with a claimTarget of 50 and a progress of 37, steps are sought up
        // to 37.
        List<(int Target, IDesignRow Row)> due = RewardLadder.Due(Rules, id, mine.Int("last_claim"), (int)Math.Min(upTo, progress.progressHuman()));
        if (due.Count == 0)
            Refuse("nothing is due");
        foreach ((int target, IDesignRow row) in due)
        {
            paid.AddRange(Pay(row.Rule("payout", Rules)));
            // Ends as the target of the last step paid, not as the progress, and is where the next
            // claim starts.
            mine["last_claim"] = target;
        }
    }
}
