using BasedOn = Ridar.RewardMilestones.BasedOn;

namespace Ridar;

/// <summary>One row of a ladder of rewards. It may stand for a target that comes back.</summary>
public sealed class Milestone
{
    readonly RewardTarget _places;

    internal Milestone(RewardMilestones rewardMilestones, TypeRow type) =>
        (this.rewardMilestones, this.type, _places, payout) = (rewardMilestones, type, RewardTarget.Of(type), type.getVXM("payout"));

    public RewardMilestones rewardMilestones { get; }
    public TypeRow type { get; }
    public VexmorMLNode payout { get; }

    /// <summary>The first, where there are several.</summary>
    public int target => _places.Target;
    public int targetMax => _places.End;

    public bool isClaimable => _places.NextClaim(rewardMilestones.lastClaim) is { } next && rewardMilestones.currentProgress >= next;

    public bool hasMadeAllClaims => _places.NextClaim(rewardMilestones.lastClaim) == null;

    public int claim(Reply? afterClaim = null, bool convertItems = false) => rewardMilestones.claim(getNextTarget(BasedOn.LastClaimed) ?? 0, afterClaim, convertItems);

    public int? getNextTarget(BasedOn basedOn) => getNextTarget(rewardMilestones.Value(basedOn));

    public int? getNextTarget(int givenProgress) => _places.Next(givenProgress);

    public int? getPreviousTarget(BasedOn basedOn) => getPreviousTarget(rewardMilestones.Value(basedOn));

    public int? getPreviousTarget(int givenProgress) => _places.Previous(givenProgress);

    public int getClaimCount(BasedOn basedOn) => getClaimCountBeforeAndAt(rewardMilestones.Value(basedOn));

    public int getClaimCountBeforeAndAt(int givenProgress) => _places.CountAt(givenProgress);

    /// <summary>Which part of the way from the target before this one is done.</summary>
    public float getProgressValue(float amount)
    {
        int before = rewardMilestones.milestones.LastOrDefault(other => other.target < target)?.target ?? 0;
        return amount >= target ? 1 : Math.Clamp((amount - before) / (target - before), 0, 1);
    }

    /// <summary>Which part of the way from 0 is done.</summary>
    public float getProgressValueSingle(float amount) => amount >= target ? 1 : Math.Clamp(amount / target, 0, 1);
}
