namespace GameServer;

/// <summary>
/// Lets the player take part in all rewards that come due at certain times, and ends those that are over. The first is due a whole wait
/// after the player's first day.
/// </summary>
sealed class LoginRewardsGroupSync : Command
{
    protected override void Run()
    {
        RowSet mine = Me[LoginGroup.RowSet];
        foreach (Row over in mine.Where(row => !LoginGroup.IsActive(Rules, row.Int("type_id"))).ToList())
            mine.Delete(over);
        foreach (IDesignRow kind in Rules.Table("login_reward_groups")!)
        {
            if (!LoginGroup.IsActive(Rules, kind.Id) || mine.Any(row => row.Int("type_id") == kind.Id))
                continue;
            Row row = mine.Add();
            (row["type_id"], row["start_time"], row["end_time"]) = (kind.Id, kind.Int("start_time"), kind.Int("end_time"));
            row["next_claim_time"] = Now - Now % Seconds.Day + kind.Int("time_rollover");
            LoginRewardsGroupClaim2.SetNext(row, LoginGroup.Rewards(Rules, kind).First());
        }
    }
}
