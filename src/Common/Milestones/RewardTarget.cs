namespace Common;

/// <summary>A target of a ladder of rewards. With a step it comes back without end, or up to an end that is no target itself.</summary>
public readonly record struct RewardTarget(int Target, int Step = 0, int End = 0)
{
    public static RewardTarget Of(IDesignRow row) => new(row.Int("target"), row.Int("loop_target"), row.Int("target_max"));

    /// <summary>How many times a value has reached it.</summary>
    public int CountAt(int value) => value < Target ? 0 : Step < 1 ? 1 : (int)(((long)value - Target) / Step) + 1;

    /// <summary>Where it stands next beyond a value.</summary>
    public int? Next(int value) => value < Target ? Target : Step < 1 ? null : At(CountAt(value));

    /// <summary>Where a value has reached it last.</summary>
    public int? Previous(int value) => value < Target ? null : At(CountAt(value) - 1);

    /// <summary>What can be claimed next by whoever has claimed up to a value.</summary>
    public int? NextClaim(int lastClaim) => Next(lastClaim) is { } next && (End <= 0 || next < End) ? next : null;

    int? At(int turn) => Target + (long)turn * Math.Max(0, Step) is var target and <= int.MaxValue ? (int)target : null;
}
