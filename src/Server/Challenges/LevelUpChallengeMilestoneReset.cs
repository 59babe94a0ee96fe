namespace GameServer;

/// <summary>Lets the prizes for completed challenges begin anew when all have been claimed.</summary>
sealed class LevelUpChallengeMilestoneReset : Command
{
    const int Completed = 23;

    protected override void Run()
    {
        Row mine = Me["payouts_milestones"][Completed];
        int last = MilestoneTargets.Of(Rules, Completed, 0)[^1].Target;
        if (Int("milestoneId") != Completed || mine.Int("last_claim_target") < last)
            Refuse("there are prizes left to claim");
        mine.Add("completed", -last);
        mine["last_claim_target"] = 0;
    }
}
