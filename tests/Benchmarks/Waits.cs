using System.Diagnostics;

namespace Benchmarks;

/// <summary>How long players wait for their answers.</summary>
sealed class Waits
{
    readonly List<double> _over = [];

    /// <summary>Since when those wait who still do.</summary>
    readonly List<long> _open = [];

    public async Task<string> Time(Func<Task<string>> ask)
    {
        long since = Stopwatch.GetTimestamp();
        lock (_over)
            _open.Add(since);
        try
        {
            return await ask();
        }
        finally
        {
            lock (_over)
            {
                _open.Remove(since);
                _over.Add(Waited(since));
            }
        }
    }

    public void Begin()
    {
        lock (_over)
            _over.Clear();
    }

    /// <summary>The longest wait since the beginning, and what 99 of 100 don't exceed, in milliseconds. Who still waits counts, too.</summary>
    public (double Most, double Usual) End()
    {
        double[] waits;
        lock (_over)
            waits = [.. _over.Concat(_open.Select(Waited)).Order()];
        return (waits[^1], waits[waits.Length * 99 / 100]);
    }

    static double Waited(long since) => Stopwatch.GetElapsedTime(since).TotalMilliseconds;
}
