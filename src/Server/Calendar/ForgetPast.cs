namespace GameServer;

/// <summary>What is long over for the player goes: there is more of it every day, and the game gets all of it at each start.</summary>
sealed class ForgetPast : NewDay
{
    /// <summary>As far as the game looks back in the calendar.</summary>
    const int Kept = 60 * Seconds.Day;

    public override void Begin(int day)
    {
        Forget("scheduler_data", "calendar", static row => row.Int("ended") == 1 && row[OccasionEnd.LeftOver] == null);
        Forget("sale_packages", "sale_packages", static row => row.Int("claims") >= row.Int("total_claims"));
    }

    void Forget(string rowSet, string calendar, Func<Row, bool> isSettled)
    {
        foreach (Row row in Me[rowSet].Where(isSettled).ToList())
            if (Calendar.Find(Design[calendar], int.Parse(row.Key)) is not { } occasion || occasion.End < Now - Kept)
                Me[rowSet].Delete(row);
    }
}
