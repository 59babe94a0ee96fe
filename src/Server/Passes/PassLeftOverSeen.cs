namespace GameServer;

/// <summary>The player has seen what a pass had left to pay when it ended.</summary>
sealed class PassLeftOverSeen : Command
{
    protected override void Run() => Me["payouts_milestones"].Find(Int("payoutMilestonesId"))?.Remove("left_over");
}
