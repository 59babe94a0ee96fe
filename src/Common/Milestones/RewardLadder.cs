namespace Common;

/// <summary>The targets of a track of rewards, for the game that shows them and the server that pays them.</summary>
public static class RewardLadder
{
    /// <summary>The rows of the track, or of those that it takes its targets from; the lowest target first.</summary>
    public static List<IDesignRow> Of(IRuleWorld world, int track)
    {
        List<int> groups = world.Design("reward_milestones", track)?.Value("target_overrides") is List<object?> { Count: > 0 } others ? others.ConvertAll(Values.Int) : [track];
        return [.. (world.Table("reward_milestone_targets") ?? []).Where(row => groups.Contains(row.Int("reward_milestone"))).OrderBy(static row => row.Int("target"))];
    }
}
