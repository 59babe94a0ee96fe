namespace Common;

/// <summary>The targets of a milestone track, for the track on the screen and the server that pays it.</summary>
public static class MilestoneTargets
{
    /// <summary>
    /// Every target with its row, lowest first: those of the track's own table and of the tracks that it takes in. One row may
    /// stand for a series. A player who is in a group has the rows of that group, and may have targets that are so many times
    /// as far (the "target_factor" of their row). Tables that tracks share say which "track" a row is of.
    /// </summary>
    public static List<(int Target, IDesignRow Row)> Of(IRuleWorld world, int track, int group)
    {
        double factor = Values.TryDouble(world.Player.Row("payouts_milestones", Values.Text(track)).Value("target_factor"), out double own) && own > 0 ? own : 1;
        List<IDesignRow> rows = [];
        List<object?> others = world.Design("payouts_milestones", track)?.Value("target_overrides") as List<object?> ?? [];
        foreach (int each in others.ConvertAll(Values.Int).Append(track))
        {
            IEnumerable<IDesignRow> all = world.Table(Values.Text(world.Design("payouts_milestones", each)?.Value("type_table"))) ?? [];
            rows.AddRange(OfGroup(all, group).Where(row => row.Value("track") is not { } own || Values.Int(own) == each));
        }
        rows.RemoveAll(static row => row.Value("active") is { } active && Values.IntOrZero(active) == 0);

        int highest = rows.Select(static row => Math.Max(row.Int("target"), row.Int("target_max"))).Append(0).Max();
        List<(int Target, IDesignRow Row)> targets = [];
        foreach (IDesignRow row in rows)
        {
            int target = row.Int("target"), step = row.Int("target_looping"), end = row.Int("target_max");
            if (step == 0)
                targets.Add((target, row));
            else
                for (; step > 0 && target <= (end == -1 ? highest : end); target += step)
                    targets.Add((target, row));
        }
        return [.. targets.OrderBy(static one => one.Target).Select(one => ((int)Math.Round(one.Target * factor), one.Row))];
    }

    static IEnumerable<IDesignRow> OfGroup(IEnumerable<IDesignRow> rows, int group) =>
        group > 0 && rows.FirstOrDefault()?.Value("group_id") != null ? rows.Where(row => row.Int("group_id") == group) : rows;
}
