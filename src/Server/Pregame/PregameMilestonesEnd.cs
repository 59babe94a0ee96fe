namespace GameServer;

/// <summary>Their time is over by itself. What was reached and not taken is paid.</summary>
sealed class PregameMilestonesEnd() : OccasionEnd("pregame_milestone")
{
    protected override void Settle(Occasion occasion) =>
        Tell(occasion, MilestoneClaim.PayDue(Call, PregameMilestonesClaim.Track, payoutOf: (milestone, track) => PregameMilestonesClaim.Payout(milestone, track, Rules)).Paid);
}
