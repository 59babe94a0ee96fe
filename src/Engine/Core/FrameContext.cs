namespace Engine;

/// <summary>Brings continuations of awaited work back into the frame loop.</summary>
sealed class FrameContext : SynchronizationContext
{
    readonly Lock gate = new();
    readonly int thread = Environment.CurrentManagedThreadId;
    List<(SendOrPostCallback Callback, object? State)> posted = [], running = [];

    /// <summary>Set whenever something was posted; a host that holds its clock waits for it.</summary>
    public AutoResetEvent Arrived { get; } = new(false);

    public bool IsRunningHere => Environment.CurrentManagedThreadId == thread;

    public override void Post(SendOrPostCallback callback, object? state)
    {
        lock (gate)
            posted.Add((callback, state));
        Arrived.Set();
    }

    public override void Send(SendOrPostCallback callback, object? state)
    {
        if (IsRunningHere)
        {
            callback(state);
            return;
        }
        using var done = new ManualResetEventSlim();
        Post(_ =>
        {
            try { callback(state); }
            finally { done.Set(); }
        }, null);
        done.Wait();
    }

    public override SynchronizationContext CreateCopy() => this;

    public void Run()
    {
        lock (gate)
            (posted, running) = (running, posted);
        foreach ((SendOrPostCallback callback, object? state) in running)
            Guard.Run(callback, state);
        running.Clear();
    }
}
