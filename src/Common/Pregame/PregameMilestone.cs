using Map = System.Collections.Generic.Dictionary<string, object?>;

namespace Common;

/// <summary>What a milestone before the rounds pays, and how long it pays more to who comes to it soon after the last one.</summary>
public static class PregameMilestone
{
    /// <summary>Of the track: those seconds for each milestone that was reached, by its number.</summary>
    public const string Left = "fast_left";

    public static VexmorMLNode Payout(IRuleWorld world, IDesignRow milestone) => milestone.Rule("payout_ml", world, Factor(world));

    public static VexmorMLNode FastPayout(IRuleWorld world, IDesignRow milestone) => milestone.Rule("fast_payout_ml", world, Factor(world));

    /// <summary>Seconds until only the usual payout is left; 0 or less when that is so. They stand still since the round began that has reached it.</summary>
    /// <param name="track">The player's row of the whole track.</param>
    public static int FastTimeLeft(IRuleWorld world, IDesignRow milestone, IRuleRow track) =>
        (track.Value(Left) as Map)?.GetValueOrDefault(Values.Text(milestone.Id)) is { } left ? Values.Int(left)
        : milestone.Int("fast_time") - (track.Int("last_claim_time") is > 0 and var since ? world.Now - since : 0);

    static float Factor(IRuleWorld world) => EconomyLevel.Factor(world, "pregame_milestones_multiplier");
}
