namespace Common;

/// <summary>The targets of a milestone track. One design row may stand for a series of them.</summary>
public static class MilestoneTargets
{
    /// <summary>Every target with its row, lowest first.</summary>
    public static List<(int Target, T Row)> Of<T>(IReadOnlyList<T> rows, Func<T, string, int> cell)
    {
        int highest = rows.Select(row => Math.Max(cell(row, "target"), cell(row, "target_max"))).Append(0).Max();
        List<(int Target, T Row)> targets = [];
        foreach (T row in rows)
        {
            int target = cell(row, "target"), step = cell(row, "target_looping"), end = cell(row, "target_max");
            if (step <= 0)
                targets.Add((target, row));
            else
                for (; target <= (end == -1 ? highest : end); target += step)
                    targets.Add((target, row));
        }
        return [.. targets.OrderBy(static one => one.Target)];
    }
}
