namespace Common;

/// <summary>What a milestone before the rounds pays, and how long it pays more to who comes to it soon after the last one.</summary>
public static class PregameMilestone
{
    public static VexmorMLNode Payout(IRuleWorld world, IDesignRow milestone) => milestone.Rule("payout_ml", world, Factor(world));

    public static VexmorMLNode FastPayout(IRuleWorld world, IDesignRow milestone) => milestone.Rule("fast_payout_ml", world, Factor(world));

    /// <summary>Seconds until only the usual payout is left; 0 or less when that is so.</summary>
    /// <param name="track">The player's row of the whole track.</param>
    public static int FastTimeLeft(IRuleWorld world, IDesignRow milestone, IRuleRow track) =>
        Values.IntOrZero(track.Value("last_claim_time")) is var last && last > 0 ? last + milestone.Int("fast_time") - world.Now : 0;

    static float Factor(IRuleWorld world) => EconomyLevel.Factor(world, "pregame_milestones_multiplier");
}
