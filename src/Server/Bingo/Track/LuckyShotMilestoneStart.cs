namespace GameServer;

/// <summary>A new track of prizes for lucky shots, which counts from now on.</summary>
sealed class LuckyShotMilestoneStart() : OccasionStart("lucky_shot_milestone")
{
    public const int Track = 30;

    protected override void Begin(Occasion occasion)
    {
        Row track = Me["payouts_milestones"][Track];
        (track["shots"], track["claims"], track["last_claim_target"], track["end_time"]) = (0, 0, 0, occasion.End);
    }
}
