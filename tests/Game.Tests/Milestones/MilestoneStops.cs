/*
 * Opens the ladder window for the first event that names a reward ladder, as the stop
 * modal_reward_milestones.
 */
namespace GameTests;

static class MilestoneStops
{
    [Stop("modal_reward_milestones")]
    static void Ladder(Play play)
    {
        TypeRow scored = TypeSelect.Select("events")!.rows.First(static row => row.hasColumn("reward_milestones") && row.getInt("reward_milestones") > 0);
        // The end lies 20000 seconds ahead, about five and a half hours, so the ladder is still
        // running when its window opens.
        Give.Cell(play, "reward_milestones", scored.getInt("reward_milestones"), "end_time", ServerTime.Now + 20000);
        ModalRewardMilestones.Make(scored);
    }
}
