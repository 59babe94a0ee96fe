namespace Common;

/// <summary>The road of prizes: a step for each round with a bingo, until a round brings none.</summary>
public static class PrizeRoad
{
    public const string RowSet = "mirrendo";

    /// <summary>The road that the player is on; one whose end was reached counts only when asked for.</summary>
    public static IRuleRow? Running(IRuleWorld world, bool skipCompleted)
    {
        foreach (IRuleRow road in world.Player.Rows(RowSet)?.All ?? [])
            if (world.Now < road.Int("end_time") && !IsLost(road) && !(skipCompleted && Last(world, road) is { } last && road.Int("streak_confirmed") >= last.Int("streak_number")))
                return road;
        return null;
    }

    /// <summary>The player has fallen from it, and has seen it.</summary>
    public static bool IsLost(IRuleRow road) => road.Int("streak_confirmed") == 0 && road.Int("previous_streak") > 0;

    /// <summary>The player has fallen, and it is still to be shown.</summary>
    public static bool HasEnded(IRuleRow road) => road.Int("current_streak") < road.Int("previous_streak");

    /// <summary>How far the player came, with a fall or without.</summary>
    public static int Reached(IRuleRow road) => Math.Max(road.Int("current_streak"), road.Int("previous_streak"));

    /// <summary>The player has come to one since they last looked.</summary>
    public static bool HasPrize(IRuleWorld world, IRuleRow road) =>
        Prizes(world, road).Exists(prize => prize.Int("streak_number") > road.Int("streak_confirmed") && prize.Int("streak_number") <= Reached(road));

    /// <summary>What stands along a road, from its beginning.</summary>
    public static List<IDesignRow> Prizes(IRuleWorld world, IRuleRow road)
    {
        int group = world.Design("mirrendo_timelines", road.Int("current_timeline_id"))?.Int("payout_group") ?? 0;
        return [.. (world.Table("mirrendo_payouts") ?? []).Where(row => row.Int("group_id") == group).OrderBy(static row => row.Int("streak_number"))];
    }

    /// <summary>The prize at its end.</summary>
    public static IDesignRow? Last(IRuleWorld world, IRuleRow road) => Prizes(world, road) is [.., var last] ? last : null;

    /// <summary>Rounds with that boost bring the player on. The more the player has opened, the higher it must be.</summary>
    public static bool Counts(IRuleWorld world, int boost) => Counts(world, Running(world, skipCompleted: true), boost);

    /// <param name="road">The one that is running.</param>
    public static bool Counts(IRuleWorld world, IRuleRow? road, int boost)
    {
        const int conditions = 4, highest = 4;
        if (road == null || !world.IsOpen(road, RowSet) || HasEnded(road) ||
            Last(world, road) is { } last && road.Int("current_streak") >= last.Int("streak_number"))
            return false;
        int met = conditions;
        while (met > 0 && !(world.Design("naming_service", met) is { } condition && condition.Rule("value", world).canAfford()))
            met--;
        return boost >= Math.Min(met + 1, highest);
    }
}
