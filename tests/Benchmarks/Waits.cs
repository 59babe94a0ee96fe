using System.Diagnostics;

namespace Benchmarks;

/// <summary>How long so many players wait, each for one answer at a time.</summary>
sealed class Waits(int players)
{
    readonly List<double> _all = [];

    /// <summary>Since when each player waits; 0 for who doesn't.</summary>
    readonly long[] _since = new long[players];

    public async Task<string> Time(int player, Func<Task<string>> ask)
    {
        _since[player] = Stopwatch.GetTimestamp();
        string answer = await ask();
        lock (_all)
            _all.Add(Stopwatch.GetElapsedTime(_since[player]).TotalMilliseconds);
        _since[player] = 0;
        return answer;
    }

    /// <summary>The longest that somebody waits from now on, and what 99 of 100 don't exceed, in milliseconds. Who still waits then counts, too.</summary>
    public async Task<(double Most, double Usual)> Watch(TimeSpan time)
    {
        lock (_all)
            _all.Clear();
        await Task.Delay(time);
        double[] waits;
        lock (_all)
            waits = [.. _all.Concat(_since.Where(static since => since > 0).Select(static since => Stopwatch.GetElapsedTime(since).TotalMilliseconds)).Order()];
        return (waits[^1], waits[waits.Length * 99 / 100]);
    }
}
