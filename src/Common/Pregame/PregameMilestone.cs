namespace Common;

/// <summary>What a milestone before the rounds pays, and how long it pays more to who comes to it soon after the last one.</summary>
public static class PregameMilestone
{
    /// <summary>Of the track: when the round began that has reached the next milestone. Until that is claimed it is later than the last claim.</summary>
    public const string Reached = "reached_time";

    public static VexmorMLNode Payout(IRuleWorld world, IDesignRow milestone) => milestone.Rule("payout_ml", world, Factor(world));

    public static VexmorMLNode FastPayout(IRuleWorld world, IDesignRow milestone) => milestone.Rule("fast_payout_ml", world, Factor(world));

    /// <summary>Seconds until only the usual payout is left; 0 or less when that is so. They stand still since the round began that has reached it.</summary>
    /// <param name="track">The player's row of the whole track.</param>
    public static int FastTimeLeft(IRuleWorld world, IDesignRow milestone, IRuleRow track) => track.Int("last_claim_time") is > 0 and var last
        ? last + milestone.Int("fast_time") - (track.Int(Reached) is var reached && reached >= last ? reached : world.Now) : 0;

    static float Factor(IRuleWorld world) => EconomyLevel.Factor(world, "pregame_milestones_multiplier");
}
