namespace GameServer;

/// <summary>Lets the items of the milestones count twice for so many seconds more.</summary>
sealed class MLTokenPregameDoublerTimeExtend : AbstractPayout
{
    protected override void Pay()
    {
        Row track = Me["payouts_milestones"][PregameMilestonesClaim.Track];
        track["doubler_end_time"] = Math.Max(Now, track.Int("doubler_end_time")) + Values.Int(Construct[0]);
    }
}
