/*
 * Moves one value of a target, read and written through two delegates, straight or along a route.
 * Make takes a tween from a pool, the Set methods choose how the given value is read, Begin
 * settles both ends, and MoveInside then writes the value for a point in time. Make leaves flags,
 * speed and anchor alone, so Recycle has to reset them before it puts the tween back.
 */
namespace Engine;

/// <summary>Brings one value of a target from where it is to where it should be.</summary>
sealed class ValueTween<TTarget, T> : RunningTween
{
    enum Anchor { None, Start, End }

    static readonly Stack<ValueTween<TTarget, T>> _spare = new();

    TTarget _of = default!;
    Func<TTarget, T> _get = null!;
    Action<TTarget, T> _set = null!;
    Route<T>? _route;
    T _given = default!, _start = default!, _end = default!;
    float _speed;
    bool _isRelative, _isFrom;
    Anchor _anchor;

    public static ValueTween<TTarget, T> Make(TTarget of, Func<TTarget, T> get, Action<TTarget, T> set, T to, float duration, Route<T>? route)
    {
        if (!_spare.TryPop(out ValueTween<TTarget, T>? node))
            node = new();
        node._of = of;
        node.Target = of is ValueType ? null : of;
        node._get = get;
        node._set = set;
        node._given = to;
        node.Duration = Time(duration);
        node.Easer = Usual;
        node._route = route;
        return node;
    }

    public override void SetRelative()
    {
        // A start already written by SetFrom is worked out again, so both methods can be called in
        // either order.
        _isRelative = true;
        if (_isFrom)
            SetFrom();
    }

    public override void SetFrom()
    {
        // Read only the first time, because the target holds the start after that. From 10 with 3
        // given, the start is 3, and 13 once relative; the end stays 10.
        if (!_isFrom)
            _end = _get(_of);
        _isFrom = true;
        _start = _isRelative ? Blend<T>.Of.Add(_end, _given) : _given;
        _set(_of, _start);
    }

    /// <summary>
    /// Takes the duration given to Make as units a second; Begin turns it into time, so a distance
    /// of 100 at 50 lasts two seconds.
    /// </summary>
    public override void SetSpeedBased() => _speed = (float)Duration / Second;

    protected override void Begin()
    {
        if (!_isFrom)
        {
            _start = _get(_of);
            _end = _isRelative ? Blend<T>.Of.Add(_start, _given) : _given;
        }
        _route?.Begin(_start, _end);
        if (_speed > 0 && Parent == null)
            Duration = Time((_route?.Length ?? Blend<T>.Of.Length(Blend<T>.Of.Subtract(_end, _start))) / _speed);
    }

    protected override long NextInside(bool forward) => forward ? Duration : 0;

    protected override bool MoveInside(long to, bool fire)
    {
        if (IsDead)
            return true;
        if (_anchor != Anchor.None)
            Reanchor();
        // Without a duration there is nothing to divide by, so the value jumps to the end, or to
        // the start when returning.
        float t = Duration > 0 ? (float)((double)to / Duration) : IsReturning ? 0 : 1;
        _set(_of, _route == null ? Straight(Easer.At(t)) : LoopKind == LoopKind.Incremental && Loop > 0 ? Further(_route.At(Easer.At(t))) : _route.At(Easer.At(t)));
        return true;
    }

    T Straight(float t)
    {
        if (LoopKind == LoopKind.Incremental)
            t += Loop;
        // Exact ends avoid rounding in the blend. Incremental loops go past 1: from 0 to 10,
        // halfway with Loop at 2, t is 2.5 and gives 25.
        return t == 0 ? _start : t == 1 ? _end : Blend<T>.Of.Between(_start, _end, t);
    }

    /// <summary>As much further as the loops before have gone.</summary>
    T Further(T value) => Blend<T>.Of.Add(value, Blend<T>.Of.Between(default!, Blend<T>.Of.Subtract(_end, _start), Loop));

    protected override void Leave(bool beforeStart) { }

    public override void Reanchor(bool beforeStart)
    {
        base.Reanchor(beforeStart);
        // Only noted here; the next move reads the target and shifts both ends.
        _anchor = beforeStart ? Anchor.Start : Anchor.End;
    }

    void Reanchor()
    {
        // Keeps the way and moves its ends: with a way of 10 and the target at 7, Start gives 7 to
        // 17, End gives -3 to 7.
        T way = Blend<T>.Of.Subtract(_end, _start), here = _get(_of);
        _start = _anchor == Anchor.Start ? here : Blend<T>.Of.Subtract(here, way);
        _end = _anchor == Anchor.Start ? Blend<T>.Of.Add(here, way) : here;
        _route?.Begin(_start, _end);
        _anchor = Anchor.None;
    }

    public override void Recycle()
    {
        Clear();
        // Lets go of target and delegates, which the pool would otherwise keep alive.
        _of = default!;
        _get = null!;
        _set = null!;
        _route = null;
        _given = _start = _end = default!;
        _speed = 0;
        _isRelative = _isFrom = false;
        _anchor = Anchor.None;
        _spare.Push(this);
    }
}
