/*
 * RewardMilestones.milestoneState picks one of these, testing for Claimable first.
 */
namespace Ridar;

public enum RewardMilestoneState { Claimable = 0, Claimed = 1, Locked = 2 }
