using Microsoft.Win32.SafeHandles;

namespace GameServer;

/// <summary>
/// Brings to the disk what was committed, which stands in the file's log. Commands don't wait for the disk while they hold up the others:
/// those that were committed meanwhile are brought there together, and their answers leave after that.
/// </summary>
sealed class CommitLog(string file) : IDisposable
{
    readonly SemaphoreSlim _turn = new(1);
    SafeFileHandle? _log;
    long _written, _safe;

    /// <summary>One more stands in the log.</summary>
    public void Add() => Interlocked.Increment(ref _written);

    /// <summary>Waits until all that stands there now is on the disk.</summary>
    public async Task Settle()
    {
        long wanted = Interlocked.Read(ref _written);
        if (Interlocked.Read(ref _safe) >= wanted)
            return;
        await _turn.WaitAsync();
        try
        {
            if (_safe >= wanted)
                return;
            long written = Interlocked.Read(ref _written);
            _log ??= File.OpenHandle(file, FileMode.Open, FileAccess.ReadWrite, FileShare.ReadWrite | FileShare.Delete);
            RandomAccess.FlushToDisk(_log);
            Interlocked.Exchange(ref _safe, written);
        }
        finally
        {
            _turn.Release();
        }
    }

    public void Dispose() => _log?.Dispose();
}
