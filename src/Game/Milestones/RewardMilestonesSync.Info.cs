namespace Ridar;

public sealed partial class RewardMilestonesSync
{
    /// <summary>Where the player stands on a track.</summary>
    /// <param name="current">The row of the last claim; null before the first.</param>
    /// <param name="next">The row that is claimed next; null at the end.</param>
    /// <param name="progressHumanPercent">Which part of the way between the two is done; 1 or more when a claim is due.</param>
    public sealed record RewardMilestoneInfo(TypeRow? current, int currentTarget, TypeRow? next, int nextTarget, VexmorMLNode progressML,
        float progressHumanPercent, float totalProgressHumanPercent, string progressHumanText, string totalProgressHumanText);

    /// <summary>A reward as lists show it; one that comes back stands there several times.</summary>
    public sealed record Reward(TypeRow reward, int target, bool claimed)
    {
        public TieInDataSource dataSource => new(reward) { ["ml"] = reward.getVXM("payout"), ["real_target"] = target, ["claimed"] = claimed };
    }

    public static RewardMilestoneInfo Info(int rewardMilestoneTypeId)
    {
        int claimed = LastClaim(rewardMilestoneTypeId), currentTarget = 0, nextTarget = 0;
        TypeRow? current = null, next = null;
        foreach ((TypeRow row, RewardTarget places) in Targets(rewardMilestoneTypeId))
        {
            if (places.Previous(claimed) is { } reached && (current == null || reached > currentTarget))
                (current, currentTarget) = (row, reached);
            if (places.NextClaim(claimed) is { } ahead && (next == null || ahead < nextTarget))
                (next, nextTarget) = (row, ahead);
        }
        VexmorMLNode rule = TypeSelect.Select("reward_milestones", rewardMilestoneTypeId)!.getVXM("progress_ml");
        double progress = rule.progress();
        int way = nextTarget - currentTarget;
        return new(current, currentTarget, next, nextTarget, rule,
            way >= 1 ? (float)(progress - currentTarget) / way : 0, way >= 1 ? (float)progress / nextTarget : 0,
            $"{Values.Text(progress - currentTarget)}/{way}", $"{Values.Text(progress)}/{nextTarget}");
    }

    /// <summary>The rewards up to the first that is not claimed, and so many turns more of those that come back.</summary>
    public static List<Reward> RewardList(int rewardMilestoneTypeId, int lookAheadLoops)
    {
        int claimed = LastClaim(rewardMilestoneTypeId);
        List<Reward> rewards = [];
        bool allClaimed = true;
        for (int turn = 0; allClaimed || lookAheadLoops >= 0; turn++)
        {
            int before = rewards.Count;
            foreach ((TypeRow row, (int target, int step, int end)) in Targets(rewardMilestoneTypeId))
                if (target + turn * step is var place && (turn == 0 || step > 0 && (end <= 0 || place < end)))
                    rewards.Add(new(row, place, claimed >= place));
            if (rewards.Count == before)
                break; // none comes back
            allClaimed = rewards.TrueForAll(static reward => reward.claimed);
            if (!allClaimed)
                lookAheadLoops--;
        }
        return rewards;
    }

    /// <summary>Targets that are "looping" come back at the step of their track, "loop_modulus"; others may have a step of their own.</summary>
    static IEnumerable<(TypeRow Row, RewardTarget Places)> Targets(int track)
    {
        int step = RuleWorld.Instance.Design("reward_milestones", track)?.Int("loop_modulus") ?? 0;
        foreach (IDesignRow row in RewardLadder.Of(RuleWorld.Instance, track))
            yield return ((TypeRow)row, row.Int("looping") == 1 ? RewardTarget.Of(row) with { Step = step } : RewardTarget.Of(row));
    }

    static int LastClaim(int track) => Game.Me!.getRowSet("reward_milestones").getOrCreate(track).getInt("last_claim");
}
