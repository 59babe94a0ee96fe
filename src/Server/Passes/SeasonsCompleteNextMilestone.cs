/*
 * Sells the next step of the season's premium track, and refuses in seasons of the other style.
 */
namespace GameServer;

sealed class SeasonsCompleteNextMilestone : CompleteNextMilestone
{
    protected override void Run()
    {
        if (!RunningSeason.IsNewStyle(Rules))
            Refuse("only seasons of the new kind sell steps");
        Complete(SeasonPass.Premium, SeasonPass.Points);
    }
}
