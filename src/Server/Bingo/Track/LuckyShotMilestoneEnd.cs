namespace GameServer;

/// <summary>Its time is over by itself. What was reached and not taken is paid.</summary>
sealed class LuckyShotMilestoneEnd() : OccasionEnd("lucky_shot_milestone")
{
    protected override void Settle(Occasion occasion) => Tell(occasion, MilestoneClaim.PayDue(Call, LuckyShotMilestoneStart.Track).Paid);
}
