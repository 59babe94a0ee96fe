namespace Engine;

/// <summary>A clock that a test moves by hand. Engine, client and server can share one.</summary>
public sealed class ManualTime(DateTimeOffset start) : TimeProvider
{
    readonly Lock gate = new();
    readonly List<Timer> timers = [];
    DateTimeOffset now = start;
    TimeSpan slept;

    public ManualTime() : this(new(2026, 1, 5, 12, 0, 0, TimeSpan.Zero)) { }

    public override DateTimeOffset GetUtcNow()
    {
        lock (gate)
            return now;
    }

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override long GetTimestamp()
    {
        lock (gate)
            return (now - slept).Ticks;
    }

    public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.Utc;

    public void Advance(TimeSpan by)
    {
        DateTimeOffset until = GetUtcNow() + by;
        while (Due(until) is { } timer)
            timer.Fire();
        lock (gate)
            now = until;
    }

    /// <summary>The computer sleeps: the date goes on, but nothing that measures time notices.</summary>
    public void Sleep(TimeSpan time)
    {
        lock (gate)
        {
            now += time;
            slept += time;
            foreach (Timer timer in timers)
                timer.Delay(time);
        }
    }

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period)
    {
        var timer = new Timer(this, callback, state);
        timer.Change(dueTime, period);
        return timer;
    }

    Timer? Due(DateTimeOffset until)
    {
        lock (gate)
        {
            Timer? next = null;
            foreach (Timer timer in timers)
                if (timer.At <= until && (next == null || timer.At < next.At))
                    next = timer;
            if (next != null && next.At > now)
                now = next.At;
            return next;
        }
    }

    sealed class Timer(ManualTime time, TimerCallback callback, object? state) : ITimer
    {
        public DateTimeOffset At { get; private set; }
        TimeSpan every;

        public bool Change(TimeSpan dueTime, TimeSpan period)
        {
            lock (time.gate)
            {
                time.timers.Remove(this);
                every = period;
                if (dueTime == Timeout.InfiniteTimeSpan)
                    return true;
                At = time.now + dueTime;
                time.timers.Add(this);
                return true;
            }
        }

        public void Delay(TimeSpan time) => At += time;

        public void Fire()
        {
            lock (time.gate)
                if (every > TimeSpan.Zero)
                    At += every;
                else
                    time.timers.Remove(this);
            callback(state);
        }

        public void Dispose() => Change(Timeout.InfiniteTimeSpan, Timeout.InfiniteTimeSpan);
        public ValueTask DisposeAsync()
        {
            Dispose();
            return default;
        }
    }
}
