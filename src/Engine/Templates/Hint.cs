namespace Engine;

/// <summary>Finds what somebody probably meant.</summary>
static class Hint
{
    /// <summary>": did you mean 'panel'?" when one of the names is close, otherwise nothing.</summary>
    public static string Closest(string wanted, IEnumerable<string> names)
    {
        string? best = null;
        int bestDistance = 1 + wanted.Length / 2;
        foreach (string name in names)
        {
            int distance = Distance(wanted, name, bestDistance);
            if (distance < bestDistance)
                (best, bestDistance) = (name, distance);
        }
        return best == null ? "" : $": did you mean '{best}'?";
    }

    /// <summary>How many letters must be added, dropped, replaced or swapped; upper and lower case are close to each other.</summary>
    static int Distance(string a, string b, int limit)
    {
        if (Math.Abs(a.Length - b.Length) >= limit)
            return limit;
        if (a.Equals(b, StringComparison.OrdinalIgnoreCase))
            return 0;
        int[] before = new int[b.Length + 1], last = new int[b.Length + 1], now = new int[b.Length + 1];
        for (int j = 0; j <= b.Length; j++)
            last[j] = j;
        for (int i = 1; i <= a.Length; i++)
        {
            now[0] = i;
            for (int j = 1; j <= b.Length; j++)
            {
                int same = char.ToLowerInvariant(a[i - 1]) == char.ToLowerInvariant(b[j - 1]) ? 0 : 1;
                now[j] = Math.Min(Math.Min(last[j] + 1, now[j - 1] + 1), last[j - 1] + same);
                if (i > 1 && j > 1 && a[i - 1] == b[j - 2] && a[i - 2] == b[j - 1])
                    now[j] = Math.Min(now[j], before[j - 2] + 1);
            }
            (before, last, now) = (last, now, before);
        }
        return last[b.Length];
    }
}
