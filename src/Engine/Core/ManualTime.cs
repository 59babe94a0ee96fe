/*
 * Keeps a time that moves only through Advance and Sleep, together with the timers that depend on
 * it. Advance fires due timers one by one on the caller's thread, setting the time to each due
 * moment on the way. One lock guards the time and the timer list, and callbacks run outside it.
 */
namespace Engine;

/// <summary>A clock that a test moves by hand. Engine, client and server can share one.</summary>
public sealed class ManualTime(DateTimeOffset start) : TimeProvider
{
    readonly Lock _gate = new();
    readonly List<Timer> _timers = [];
    DateTimeOffset _now = start;
    TimeSpan _slept;

    public ManualTime() : this(new(2026, 1, 5, 12, 0, 0, TimeSpan.Zero)) { }

    public override DateTimeOffset GetUtcNow()
    {
        lock (_gate)
            return _now;
    }

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override long GetTimestamp()
    {
        // Slept time is taken off, so differences between timestamps leave it out.
        lock (_gate)
            return (_now - _slept).Ticks;
    }

    public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.Utc;

    public void Advance(TimeSpan by)
    {
        DateTimeOffset until = GetUtcNow() + by;
        // Looked up afresh after each callback, which may add or change timers. With a period of 3
        // s, advancing by 10 s fires at 3, 6 and 9, then the time goes to 10.
        while (Due(until) is { } timer)
            timer.Fire();
        lock (_gate)
            _now = until;
    }

    /// <summary>The computer sleeps: the date goes on, but nothing that measures time notices.</summary>
    public void Sleep(TimeSpan time)
    {
        lock (_gate)
        {
            _now += time;
            _slept += time;
            foreach (Timer timer in _timers)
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
        lock (_gate)
        {
            Timer? next = null;
            foreach (Timer timer in _timers)
                if (timer.At <= until && (next == null || timer.At < next.At))
                    next = timer;
            // Only forward: a timer that is already overdue fires at the current time.
            if (next != null && next.At > _now)
                _now = next.At;
            return next;
        }
    }

    sealed class Timer(ManualTime time, TimerCallback callback, object? state) : ITimer
    {
        public DateTimeOffset At { get; private set; }
        TimeSpan _every;

        public bool Change(TimeSpan dueTime, TimeSpan period)
        {
            lock (time._gate)
            {
                // Removed first, so a timer is never listed twice; an infinite due time leaves it
                // stopped.
                time._timers.Remove(this);
                _every = period;
                if (dueTime == Timeout.InfiniteTimeSpan)
                    return true;
                At = time._now + dueTime;
                time._timers.Add(this);
                return true;
            }
        }

        public void Delay(TimeSpan time) => At += time;

        public void Fire()
        {
            // Rescheduled or removed before the callback, so a Change or Dispose made inside it
            // has the last word. A zero or infinite period fires once.
            lock (time._gate)
                if (_every > TimeSpan.Zero)
                    At += _every;
                else
                    time._timers.Remove(this);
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
