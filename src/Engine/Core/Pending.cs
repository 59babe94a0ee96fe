namespace Engine;

/// <summary>
/// Work that goes on outside the frame loop: a request, a download, a file being read. The headless host holds its
/// clock while any is under way, so that a test sees a reply after the same game time on every machine.
/// </summary>
public static class Pending
{
    static int _count;

    public static int Count => Volatile.Read(ref _count);

    static Pending() => Statics.OnReset(() => _count = 0);

    /// <summary>Begins a piece of work; disposing the result ends it. End it inside a frame, after the result was used.</summary>
    public static IDisposable Begin()
    {
        Interlocked.Increment(ref _count);
        return new Work();
    }

    sealed class Work : IDisposable
    {
        int _ended;

        public void Dispose()
        {
            if (Interlocked.Exchange(ref _ended, 1) == 0)
                Interlocked.Decrement(ref _count);
        }
    }
}
