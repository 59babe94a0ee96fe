namespace GameServer;

/// <summary>The player has seen the new week, and what the last one had left to pay.</summary>
sealed class MissionsClearWeeklyNewFlag : Command
{
    protected override void Run()
    {
        Row week = Me["payouts_milestones"][MissionBook.WeekTrack];
        week["new_flag"] = 0;
        week.Remove("left_over");
    }
}
