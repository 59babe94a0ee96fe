namespace Common;

/// <summary>A reward that comes back some time after each claim, from a list that is walked in order.</summary>
public static class TimedPayout
{
    /// <summary>When the wait for the next reward begins, after a claim now. One of whole days ends at midnight, however late on its day the claim came.</summary>
    public static int ClaimTime(IDesignRow timed, int now) => timed.Int("time_rollover") is > 0 and var wait && wait % Seconds.Day == 0 ? now - now % Seconds.Day : now;

    /// <summary>The rewards of the player's group, where the table has groups.</summary>
    public static IEnumerable<IDesignRow> Rewards(IRuleWorld world, IDesignRow timed, IRuleRow mine)
    {
        IEnumerable<IDesignRow> rows = world.Table(Values.Text(timed.Value("type_table"))) ?? [];
        return rows.FirstOrDefault()?.Value("group") == null ? rows : rows.Where(row => row.Int("group") == Values.IntOrZero(mine.Value("group")));
    }

    /// <summary>The reward after the one claimed last; the first again at the end, or after too long a pause.</summary>
    public static IDesignRow? Next(IRuleWorld world, IDesignRow timed, IRuleRow mine)
    {
        int reset = timed.Int("time_reset");
        bool again = reset >= 1 && world.Now > (long)Values.IntOrZero(mine.Value("last_claim_time")) + reset;
        IDesignRow[] rewards = [.. Rewards(world, timed, mine)];
        return (again ? null : Array.Find(rewards, row => row.Int("sort_order") > Values.IntOrZero(mine.Value("last_claim_index")))) ?? rewards.FirstOrDefault();
    }
}
