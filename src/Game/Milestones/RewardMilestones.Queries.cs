namespace Ridar;

public sealed partial class RewardMilestones
{
    internal int Value(BasedOn basedOn) => basedOn == BasedOn.LastClaimed ? lastClaim : (int)currentProgress;

    public int? getNextTarget(BasedOn basedOn) => getNextTarget(Value(basedOn));

    public int? getPreviousTarget(BasedOn basedOn) => getPreviousTarget(Value(basedOn));

    public Milestone? getNextMilestone(BasedOn basedOn) => getNextMilestone(Value(basedOn));

    public Milestone? getPreviousMilestone(BasedOn basedOn) => getPreviousMilestone(Value(basedOn));

    /// <summary>The nearest target beyond a value.</summary>
    public int? getNextTarget(int givenProgress) => _milestones.Min(milestone => milestone.getNextTarget(givenProgress));

    /// <summary>The last target that a value has reached.</summary>
    public int? getPreviousTarget(int givenProgress) => _milestones.Max(milestone => milestone.getPreviousTarget(givenProgress));

    public Milestone? getNextMilestone(int givenProgress) =>
        getNextTarget(givenProgress) is { } next ? _milestones.Find(milestone => milestone.getNextTarget(givenProgress) == next) : null;

    public Milestone? getPreviousMilestone(int giveProgress) =>
        getPreviousTarget(giveProgress) is { } previous ? _milestones.Find(milestone => milestone.getPreviousTarget(giveProgress) == previous) : null;

    public List<Milestone> milestonesUpcomingBeyond(int givenProgress) => _milestones.FindAll(milestone => milestone.getNextTarget(givenProgress) != null);

    /// <summary>
    /// One entry for each target above the first value and not above the second, so that one that comes back stands there several times. Of two
    /// that are one apart only the first is there.
    /// </summary>
    public List<Milestone> getMilestonesInRange(int minTarget, int maxTarget) =>
        [.. After(minTarget).TakeWhile(next => next.Target <= maxTarget).Select(static next => next.Milestone)];

    /// <summary>The next so many of them.</summary>
    public List<Milestone> getMilestonesStartingFrom(int givenProgress, int count) => [.. After(givenProgress).Take(count).Select(static next => next.Milestone)];

    IEnumerable<(int Target, Milestone Milestone)> After(int value)
    {
        while (getNextMilestone(value) is { } milestone)
        {
            int target = milestone.getNextTarget(value)!.Value;
            yield return (target, milestone);
            value = target + 1;
        }
    }

    public Milestone? getMilestone(int typeId) => _milestoneTypeIdMap.GetValueOrDefault(typeId);

    /// <summary>-1 when it is none of this track.</summary>
    public int getMilestoneIndex(int typeId) => _milestones.FindIndex(milestone => milestone.type.id == typeId);

    /// <summary>The last one for every index beyond it.</summary>
    public TypeRow getMilestoneByIndex(int index) => _milestones[Math.Min(index, _milestones.Count - 1)].type;

    public List<TypeRow> getMilestonesTypeRow() => _milestones.ConvertAll(static milestone => milestone.type);

    public Milestone getLastMilestone() => _milestones[^1];

    public int finalTarget => getLastMilestone().target;

    public int getItemCount() => (int)Math.Round(progressML.progressHuman(), MidpointRounding.ToEven);

    /// <summary>Of the last milestone that an amount has reached; below 0 stands for the progress.</summary>
    public int getCurrentMileStoneIndex(int amount = -1) => Math.Max(0, _milestones.IndexOf(getPreviousMilestone(amount < 0 ? getItemCount() : amount)!));

    public RewardMilestoneState milestoneState(Milestone milestone) =>
        milestone.isClaimable ? RewardMilestoneState.Claimable : milestone.getClaimCount(BasedOn.LastClaimed) < 1 ? RewardMilestoneState.Locked : RewardMilestoneState.Claimed;

    public bool reachedAllMilestones(int amount) => getPreviousMilestone(amount) is { } reached && reached == getLastMilestone();

    public bool claimedAllMilestones() => lastClaim == finalTarget;

    /// <summary>A tier is a third of the ladder. The first is there from the start.</summary>
    public int lastReachedTier(int amount) => Tier(_milestones.Count(milestone => milestone.target <= amount));

    public int lastCompletedTier() => Tier(_milestones.Count(static milestone => milestone.getClaimCount(BasedOn.LastClaimed) > 0));

    int Tier(int done) => 1 + (_milestones.Count < 3 ? 0 : done / (_milestones.Count / 3));

    /// <summary>How far a bar is filled on which all milestones have the same distance.</summary>
    public float fill(ProgressMode fillMode, float forceProgressValue = 0)
    {
        int now = (int)currentProgress;
        if (_milestones.Find(milestone => milestone.getNextTarget(BasedOn.LastClaimed) > currentProgress) is not { } upcoming)
            return 1;
        List<Milestone> reached = getPreviousTarget(now) is { } last ? getMilestonesInRange(0, last) : [];
        float done = reached.Count / (float)_milestones.Count;
        if (fillMode == ProgressMode.PercentMilestone)
            return done;
        int low = reached.LastOrDefault()?.target ?? 0, high = _claimableMilestones.FindLast(milestone => milestone.target == currentProgress)?.target ?? upcoming.target;
        return done + (high == low ? 0 : (currentProgress - low) / (high - low) / _milestones.Count);
    }

    /// <summary>What displays of the track are filled from.</summary>
    public TieInDataSource dataSource
    {
        get
        {
            TieInDataSource source = new(type);
            foreach ((string key, object? value) in displayContent)
                source[key] = value;
            return source;
        }
    }

    /// <summary>What displays of its targets are filled from. -1 sets no upper bound.</summary>
    public List<TieInDataSource> dataSourceClamped(int minTarget = 0, int maxTarget = -1) =>
        _milestones.FindAll(milestone => milestone.target >= minTarget && (maxTarget == -1 || milestone.target <= maxTarget)).ConvertAll(milestone =>
        {
            TieInDataSource source = new(milestone.type) { ["reward_milestone_id"] = id };
            if (displayContent.GetValueOrDefault("_targets_display") is Map shared)
                source.merge(new(shared), false);
            return source;
        });
}
