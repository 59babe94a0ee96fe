namespace Engine;

/// <summary>
/// A tween or sequence at work. Its time line runs from 0 to <see cref="Total"/>; it can be moved to any point of it, and
/// stops on the way wherever something happens, so that one long step does exactly what many short ones do. Time is counted
/// in whole nanoseconds, since sums of fractions would miss those points by a hair.
/// </summary>
abstract class RunningTween
{
    public const long Second = 1_000_000_000, Endless = long.MaxValue / 16;
    protected static readonly Easer Usual = new() { Ease = Ease.OutQuad };
    protected const long Never = long.MaxValue / 4;

    /// <summary>What is due this soon after a frame happens in it: thirty frames of a thirtieth make a second.</summary>
    const long Slack = Second / 10_000;

    /// <summary>How many loops an endless tween has before it when it is played backwards.</summary>
    const long ManyLoops = 1 << 20;

    long _at = -1, _clock, _loop;
    int _seeks, _movedIn;
    bool _begun;

    /// <summary>Goes up at the end of each life, by which handles of an earlier one know that it is over.</summary>
    public uint Life { get; private set; } = 1;

    public SequenceTween? Parent { get; set; }

    /// <summary>What is animated, and who else decides about it: with either of them the tween ends.</summary>
    public object? Target, Owner;

    public object? Id;
    public long Delay, Duration;
    public long Loops = 1;
    public LoopKind LoopKind;
    public Easer Easer;
    public float Speed = 1;
    public bool IsRealTime, IsKept, IsPaused;
    public Action? Started, Updated, Looped, Completed, Ended, Awaited;

    public bool IsDead { get; private set; }

    /// <summary>Has reached the end of its time line.</summary>
    public bool IsDone { get; private set; }

    /// <summary>Nobody need wait for it.</summary>
    public bool HasEnded => IsDone || Parent != null && _at >= Total;

    public bool IsBackwards { get; private set; }

    public long At => Math.Clamp(_at, 0, Total);

    public long Total => Duration == 0 ? 0
        : Loops < 0 ? IsBackwards ? Duration * Math.Min(ManyLoops, Endless / Duration) : Endless
        : Loops > Endless / Duration ? Endless : Duration * Loops;

    /// <summary>In a time line that runs back and forth: whether this loop runs back.</summary>
    bool IsMirrored => LoopKind == LoopKind.YoYo && (_loop & 1) == 1;

    protected long Loop => _loop;

    /// <summary>On its way to the start, which is all that tells both ends of a time line without length apart.</summary>
    protected bool IsReturning { get; private set; }

    /// <summary>Takes over the present state of what it animates.</summary>
    protected abstract void Begin();

    /// <summary>The next point of one loop at which something happens, <see cref="Duration"/> or 0 at the latest.</summary>
    protected abstract long NextInside(bool forward);

    /// <summary>Moves within one loop. False when a callback has sent everything elsewhere.</summary>
    protected abstract bool MoveInside(long to, bool fire);

    /// <summary>Goes silently to just before the start of a loop or just after its end.</summary>
    protected abstract void Leave(bool beforeStart);

    /// <summary>Begins anew from the present state of what it animates, ready to be entered at its start or its end.</summary>
    public virtual void Reanchor(bool beforeStart)
    {
        _at = beforeStart ? -1 : Total + 1;
        _loop = beforeStart ? 0 : LastLoop;
    }

    /// <summary>Makes all times longer or shorter.</summary>
    public virtual void Stretch(double factor)
    {
        Delay = Scaled(Delay, factor);
        Duration = Scaled(Duration, factor);
    }

    public virtual void SetRelative() => throw NoValue();
    public virtual void SetFrom() => throw NoValue();
    public virtual void SetSpeedBased() => throw NoValue();

    static InvalidOperationException NoValue() => new("A sequence has no value of its own: say this of the tweens in it.");

    /// <summary>Hands it over for a next life.</summary>
    public abstract void Recycle();

    public static long Time(float seconds) => (long)Math.Clamp(Math.Round((double)seconds * Second), 0, Endless);

    protected static long Scaled(long time, double factor) => time >= Endless ? Endless : (long)Math.Round(time * factor);

    long LastLoop => Duration == 0 ? 0 : Math.Max(0, Total / Duration - 1);

    /// <summary>The next point at which something happens, on the whole time line.</summary>
    public long Next(bool forward)
    {
        long total = Total;
        if (forward ? _at < 0 : _at > total)
            return forward ? 0 : total;
        if (IsDead || (forward ? _at >= total : _at <= 0))
            return forward ? Never : -Never;
        long inside = NextInside(forward ^ IsMirrored);
        return _loop * Duration + (IsMirrored ? Duration - inside : inside);
    }

    /// <summary>Moves along the time line, with callbacks or silently. False when a callback has sent everything elsewhere.</summary>
    public bool MoveTo(long to, bool fire, long slack = 0)
    {
        if (!fire)
            SkipLoops(to);
        bool forward = to > _at;
        while ((forward ? _at < to : _at > to) && !IsDead)
        {
            long next = Next(forward);
            if (forward ? next > to + slack : next < to - slack)
                next = to;
            if (!Step(next, forward, fire))
                return false;
        }
        return true;
    }

    /// <summary>One piece of the way, within which nothing happens.</summary>
    bool Step(long to, bool forward, bool fire)
    {
        long from = _at, total = Total;
        _at = to;
        IsReturning = !forward;
        if (forward ? from >= total && from >= 0 || to < 0 : from <= 0 || to > total)
            return true; // was past it already, or has not reached it yet
        if (IsAbandoned)
        {
            Kill();
            return true;
        }

        if (forward ? from < 0 : from > total)
        {
            _loop = forward ? 0 : LastLoop;
            if (!_begun)
            {
                _begun = true;
                Begin();
                if (fire && !Call(Started))
                    return false;
            }
            if (!Enter(forward, fire))
                return false;
        }

        long t = to - _loop * Duration;
        if (!MoveInside(IsMirrored ? Duration - t : t, fire) || fire && !Call(Updated))
            return false;
        if (IsDead || t != (forward ? Duration : 0))
            return true;

        if (fire && !Call(Looped))
            return false;
        if (forward ? to < Total : to > 0)
        {
            _loop += forward ? 1 : -1;
            return LoopKind == LoopKind.YoYo || Enter(forward, fire);
        }
        return !fire || !forward || Call(Completed) && Call(TakeAwaited());
    }

    /// <summary>Comes into a loop from outside, with what happens right at its edge.</summary>
    bool Enter(bool forward, bool fire)
    {
        bool atStart = forward ^ IsMirrored;
        if (LoopKind == LoopKind.Incremental && _loop != (forward ? 0 : LastLoop))
            ReanchorInside(atStart);
        else
            Leave(atStart);
        return MoveInside(atStart ? 0 : Duration, fire);
    }

    protected virtual void ReanchorInside(bool beforeStart) { }

    /// <summary>Loops look all alike, so a silent way need not go through each of them.</summary>
    void SkipLoops(long to)
    {
        if (!_begun || LoopKind == LoopKind.Incremental || Duration == 0 || _at < 0 || _at > Total)
            return;
        long goal = Math.Min(Math.Clamp(to, 0, Total) / Duration, LastLoop);
        if (goal == _loop)
            return;
        long t = _at - _loop * Duration;
        if (LoopKind == LoopKind.YoYo && ((goal ^ _loop) & 1) == 1)
            t = Duration - t;
        _loop = goal;
        _at = _loop * Duration + t;
    }

    /// <summary>The progress of a frame. Whatever began or was sent somewhere in this frame moves from the next one on.</summary>
    public void Frame(double seconds)
    {
        if (IsPaused || IsDone)
            return;
        if (_movedIn != Clock.Frame)
            _clock += (long)Math.Round(seconds * Speed * Second) * (IsBackwards ? -1 : 1);
        if (IsBackwards ? _clock < _at : _clock > _at)
            if (!MoveTo(_clock, fire: true, Slack))
                return;
        if (!IsDead && IsOver)
            Finish(fire: IsBackwards);
    }

    bool IsOver => IsBackwards ? _at <= 0 : _at >= Total;

    void Finish(bool fire)
    {
        IsDone = true;
        if (fire && !Call(Completed))
            return;
        Wake();
        if (IsDone && !IsKept)
            Kill();
    }

    /// <summary>Silently to the very start, delay included, or to the end to be played backwards.</summary>
    public void Restart(bool backwards)
    {
        Seek();
        IsBackwards = backwards;
        IsPaused = false;
        _clock = backwards ? Total + Delay : -Delay;
        MoveTo(backwards ? _clock + 1 : _clock - 1, fire: false);
    }

    public void GoTo(long time, bool fire)
    {
        Seek();
        _clock = Math.Clamp(time, 0, Total);
        MoveTo(_clock, fire);
    }

    public void Turn(bool backwards)
    {
        if (backwards == IsBackwards)
            return;
        IsBackwards = backwards;
        IsDone = false;
        _clock = Math.Clamp(_at, -Delay, Total);
    }

    public void Complete(bool fire)
    {
        if (IsDone || Total >= Endless)
            return;
        Seek();
        _clock = IsBackwards ? 0 : Total;
        if (MoveTo(_clock, fire) && !IsDead)
            Finish(fire && IsBackwards);
    }

    void Seek()
    {
        _seeks++;
        _movedIn = Clock.Frame;
        IsDone = false;
    }

    /// <summary>Ends it where it is.</summary>
    public virtual void Kill()
    {
        if (IsDead)
            return;
        IsDead = true;
        Life++;
        if (Ended is { } ended)
            Guard.Run(ended);
        Wake();
    }

    void Wake()
    {
        if (TakeAwaited() is { } waiting)
            Guard.Run(waiting);
    }

    Action? TakeAwaited()
    {
        Action? waiting = Awaited;
        Awaited = null;
        return waiting;
    }

    /// <summary>False when the callback has ended or moved the tween that everything here belongs to.</summary>
    protected bool Call(Action? callback)
    {
        if (callback == null || IsDead)
            return true;
        RunningTween root = this;
        while (root.Parent != null)
            root = root.Parent;
        int before = root._seeks;
        Guard.Run(callback);
        return root._seeks == before && !root.IsDead;
    }

    /// <summary>Has lost what it was for.</summary>
    public virtual bool IsAbandoned => IsGone(Target) || IsGone(Owner);

    protected static bool IsGone(object? who) => who switch
    {
        null => false,
        SceneObject o => o.IsDestroyed,
        Component c => c.IsGone || c.Object is { IsDestroyed: true },
        _ => false,
    };

    /// <summary>For its next life. A new one stands just before its start and gets its first call in the same frame.</summary>
    protected void Clear()
    {
        _at = -1;
        _clock = _loop = 0;
        _seeks = 0;
        _begun = IsDead = IsDone = IsBackwards = IsRealTime = IsKept = IsPaused = false;
        Parent = null;
        Target = Owner = Id = null;
        Delay = Duration = 0;
        Loops = 1;
        LoopKind = default;
        Easer = default;
        Speed = 1;
        Started = Updated = Looped = Completed = Ended = Awaited = null;
    }

    public void Born() => _movedIn = Clock.Frame;

    /// <summary>Changes the delay of what has not begun.</summary>
    public void SetDelay(long delay)
    {
        Delay = delay;
        if (_begun)
            return;
        _clock = -delay;
        _at = _clock - 1;
    }
}
