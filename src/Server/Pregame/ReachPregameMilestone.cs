namespace GameServer;

/// <summary>Notes when the round began that has reached the next milestone: whether its player was quick is settled by that, however late they claim it.</summary>
sealed class ReachPregameMilestone : RoundEffect
{
    public override void After(RoundReport report)
    {
        Row track = Me["payouts_milestones"][PregameMilestonesClaim.Track];
        int last = track.Int("last_claim_time");
        if (track.Int(PregameMilestone.Reached) < last && MilestoneClaim.Due(Call, PregameMilestonesClaim.Track).Count > 0)
            track[PregameMilestone.Reached] = Math.Max(last, report.Round.Begun); // who is in a hurry begins it before the claim
    }
}
