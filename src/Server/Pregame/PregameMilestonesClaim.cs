namespace GameServer;

/// <summary>Pays the milestones of what was collected on the cards, and more for those that were reached in time.</summary>
sealed class PregameMilestonesClaim : MilestoneClaim
{
    public const int Track = 15;

    protected override void Run()
    {
        Row track = Me["payouts_milestones"][Track];
        PregameClock.Note(Now, Call);
        int since = track.Int(PregameClock.Since);
        Claim(Track, Int("claimTarget"));
        if (since > 0) // the player has played on, and is on the way to the next one since then
            track[PregameClock.Since] = since;
    }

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
