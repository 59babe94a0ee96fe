using System.Diagnostics;

namespace GameServer;

/// <summary>
/// How fast one address may move bytes of one kind, over however many connections. Whoever moves many megabytes waits for themselves, and
/// those who play don't notice: their few KiB would have to stand in line behind all that the machine copies.
/// </summary>
sealed class Pace(long inASecond)
{
    /// <summary>When each of them is through with what it has moved.</summary>
    readonly Dictionary<string, long> _free = [];

    /// <summary>Waits until it is the turn of so many bytes more.</summary>
    public Task Take(string who, long bytes, CancellationToken stop)
    {
        long now = Stopwatch.GetTimestamp(), begins;
        lock (_free)
        {
            foreach ((string other, long free) in _free)
                if (free <= now)
                    _free.Remove(other); // which a dictionary allows while it is looked through
            begins = _free.GetValueOrDefault(who, now);
            _free[who] = begins + bytes * Stopwatch.Frequency / inASecond;
        }
        return begins > now ? Task.Delay(Stopwatch.GetElapsedTime(now, begins), stop) : Task.CompletedTask;
    }
}
