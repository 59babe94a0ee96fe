using System.Diagnostics;

namespace Benchmarks;

/// <summary>Writes a little to the disk all the time, as a server does for each answer: when that stands still, so do the answers.</summary>
sealed class Disk : IDisposable
{
    readonly CancellationTokenSource _end = new();
    readonly Lock _gate = new();
    readonly Task _writing;
    double _most;

    public Disk(string file) => _writing = Task.Run(() => Write(file));

    /// <summary>The longest that it has taken since this was asked before, in milliseconds.</summary>
    public double Most()
    {
        lock (_gate)
            return (_most, _most = 0).Item1;
    }

    async Task Write(string file)
    {
        await using FileStream written = new(file, FileMode.Create, FileAccess.Write, FileShare.ReadWrite, 1, FileOptions.DeleteOnClose);
        while (!_end.IsCancellationRequested)
        {
            long began = Stopwatch.GetTimestamp();
            written.Position = 0;
            written.Write(new byte[4096]);
            written.Flush(flushToDisk: true);
            lock (_gate)
                _most = Math.Max(_most, Stopwatch.GetElapsedTime(began).TotalMilliseconds);
            await Task.Delay(20);
        }
    }

    public void Dispose()
    {
        _end.Cancel();
        _writing.Wait();
        _end.Dispose();
    }
}
