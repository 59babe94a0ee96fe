namespace GameServer;

/// <summary>The player's first pass is over, and the one that everybody has takes its place.</summary>
sealed class PassNewUserEnd : Command
{
    protected override void Run()
    {
        if (Me["payouts_milestones"][BingoPasses.First].Int("end_time") > Now)
            Refuse("it still runs");
        new BingoPasses(Call).EndAllThatAreOver();
    }
}
