/*
 * Queues callbacks from any thread until Run executes them in the order they came. Run belongs on
 * the thread that created the context, because IsRunningHere compares with that one.
 */
namespace Engine;

/// <summary>Brings continuations of awaited work back into the frame loop.</summary>
sealed class FrameContext : SynchronizationContext
{
    readonly Lock _gate = new();
    readonly int _thread = Environment.CurrentManagedThreadId;
    List<(SendOrPostCallback Callback, object? State)> _posted = [], _running = [];

    /// <summary>Set whenever something was posted; a host that holds its clock waits for it.</summary>
    public AutoResetEvent Arrived { get; } = new(false);

    public bool IsRunningHere => Environment.CurrentManagedThreadId == _thread;

    public override void Post(SendOrPostCallback callback, object? state)
    {
        lock (_gate)
            _posted.Add((callback, state));
        Arrived.Set();
    }

    public override void Send(SendOrPostCallback callback, object? state)
    {
        // Waiting here for a queue that this same thread must empty would never end.
        if (IsRunningHere)
        {
            callback(state);
            return;
        }
        using var done = new ManualResetEventSlim();
        Post(_ =>
        {
            // A callback that throws still releases the sender; the exception ends in Guard's log.
            try { callback(state); }
            finally { done.Set(); }
        }, null);
        done.Wait();
    }

    public override SynchronizationContext CreateCopy() => this;

    public void Run()
    {
        // Swapped under the lock but run outside it, so whatever a callback posts waits for the
        // next Run.
        lock (_gate)
            (_posted, _running) = (_running, _posted);
        foreach ((SendOrPostCallback callback, object? state) in _running)
            Guard.Run(callback, state);
        _running.Clear();
    }
}
