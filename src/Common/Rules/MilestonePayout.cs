namespace Common;

/// <summary>What a milestone pays, for the screen that promises it and the server that gives it.</summary>
public static class MilestonePayout
{
    public static VexmorMLNode Of(IRuleWorld world, int track, IDesignRow milestone)
    {
        VexmorMLNode payout = milestone.Rule("payout_ml", world, BingoPlays.EventOf(world, track) is { } group ? BingoPlays.Factor(world, group)
            : EconomyLevel.Factor(world, Values.Text(world.Design("payouts_milestones", track)?.Value("economy_payout_func_column"))));
        if (RunningSeason.Bonus(world, milestone) is not { } bonus)
            return payout;
        VexmorMLNode both = new(new List<object?>(), world);
        both.merge(payout);
        both.merge(bonus);
        return both;
    }
}
