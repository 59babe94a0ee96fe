namespace GameServer;

/// <summary>Pays the milestones of what was collected on the cards, and more for those that were reached in time.</summary>
sealed class PregameMilestonesClaim : MilestoneClaim
{
    public const int Track = 15;

    protected override void Run() => Claim(Track, Int("claimTarget"));

    private protected override VexmorMLNode PayoutOf(IDesignRow milestone, Row track) => Payout(milestone, track, Rules);

    internal static VexmorMLNode Payout(IDesignRow milestone, Row track, RuleWorld rules)
    {
        VexmorMLNode payout = PregameMilestone.Payout(rules, milestone);
        if (PregameMilestone.FastTimeLeft(rules, milestone, rules.Wrap(track)) > 0)
            payout.merge(PregameMilestone.FastPayout(rules, milestone));
        return payout;
    }

    sealed class InTime : MilestoneCondition
    {
        public override bool Allows(int track) => track != Track || Me["payouts_milestones"][Track].Int("end_time") >= Now;
    }
}
