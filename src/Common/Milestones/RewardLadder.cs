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

    /// <summary>What can be claimed by whoever has reached a value, each time that a target comes back.</summary>
    public static List<(int Target, IDesignRow Row)> Due(IRuleWorld world, int track, int lastClaim, int reached)
    {
        List<(int Target, IDesignRow Row)> due = [];
        foreach (IDesignRow row in Of(world, track))
            for (int? next = RewardTarget.Of(row).NextClaim(lastClaim); next <= reached; next = RewardTarget.Of(row).NextClaim(next.Value))
                due.Add((next.Value, row));
        return [.. due.OrderBy(static one => one.Target)];
    }
}
