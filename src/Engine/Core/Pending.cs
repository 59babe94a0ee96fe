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

    /// <summary>Works on another thread. Whoever awaits it goes on in a later frame, even where the work has ended before this one.</summary>
    public static Task<T> Run<T>(Func<Task<T>> work) => InLaterFrame(Task.Run(work));

    public static Task<T> Run<T>(Func<T> work) => InLaterFrame(Task.Run(work));

    public static Task Run(Action work) => Run(() =>
    {
        work();
        return true;
    });

    static async Task<T> InLaterFrame<T>(Task<T> work)
    {
        Interlocked.Increment(ref _count);
        try
        {
            return await work.ConfigureAwait(ConfigureAwaitOptions.ContinueOnCapturedContext | ConfigureAwaitOptions.ForceYielding);
        }
        finally
        {
            Interlocked.Decrement(ref _count);
        }
    }
}
