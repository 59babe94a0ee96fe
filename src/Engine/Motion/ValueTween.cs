namespace Engine;

/// <summary>Brings one value of a target from where it is to where it should be.</summary>
sealed class ValueTween<TTarget, T> : RunningTween
{
    enum Anchor { None, Start, End }

    static readonly Stack<ValueTween<TTarget, T>> spare = new();

    TTarget of = default!;
    Func<TTarget, T> get = null!;
    Action<TTarget, T> set = null!;
    Route<T>? route;
    T given = default!, start = default!, end = default!;
    float speed;
    bool isRelative, isFrom;
    Anchor anchor;

    public static ValueTween<TTarget, T> Make(TTarget of, Func<TTarget, T> get, Action<TTarget, T> set, T to, float duration, Route<T>? route)
    {
        if (!spare.TryPop(out ValueTween<TTarget, T>? node))
            node = new();
        node.of = of;
        node.Target = of is ValueType ? null : of;
        node.get = get;
        node.set = set;
        node.given = to;
        node.Duration = Time(duration);
        node.Easer = Usual;
        node.route = route;
        return node;
    }

    public override void SetRelative()
    {
        isRelative = true;
        if (isFrom)
            SetFrom();
    }

    public override void SetFrom()
    {
        if (!isFrom)
            end = get(of);
        isFrom = true;
        start = isRelative ? Blend<T>.Of.Add(end, given) : given;
        set(of, start);
    }

    public override void SetSpeedBased() => speed = (float)Duration / Second;

    protected override void Begin()
    {
        if (!isFrom)
        {
            start = get(of);
            end = isRelative ? Blend<T>.Of.Add(start, given) : given;
        }
        route?.Begin(start, end);
        if (speed > 0 && Parent == null)
            Duration = Time((route?.Length ?? Blend<T>.Of.Length(Blend<T>.Of.Subtract(end, start))) / speed);
    }

    protected override long NextInside(bool forward) => forward ? Duration : 0;

    protected override bool MoveInside(long to, bool fire)
    {
        if (IsDead)
            return true;
        if (anchor != Anchor.None)
            Reanchor();
        float t = Duration > 0 ? (float)((double)to / Duration) : IsReturning ? 0 : 1;
        set(of, route == null ? Straight(Easer.At(t)) : LoopKind == LoopKind.Incremental && Loop > 0 ? Further(route.At(Easer.At(t))) : route.At(Easer.At(t)));
        return true;
    }

    T Straight(float t)
    {
        if (LoopKind == LoopKind.Incremental)
            t += Loop;
        return t == 0 ? start : t == 1 ? end : Blend<T>.Of.Between(start, end, t);
    }

    /// <summary>As much further as the loops before have gone.</summary>
    T Further(T value) => Blend<T>.Of.Add(value, Blend<T>.Of.Between(default!, Blend<T>.Of.Subtract(end, start), Loop));

    protected override void Leave(bool beforeStart) { }

    public override void Reanchor(bool beforeStart)
    {
        base.Reanchor(beforeStart);
        anchor = beforeStart ? Anchor.Start : Anchor.End;
    }

    void Reanchor()
    {
        T way = Blend<T>.Of.Subtract(end, start), here = get(of);
        start = anchor == Anchor.Start ? here : Blend<T>.Of.Subtract(here, way);
        end = anchor == Anchor.Start ? Blend<T>.Of.Add(here, way) : here;
        route?.Begin(start, end);
        anchor = Anchor.None;
    }

    public override void Recycle()
    {
        Clear();
        of = default!;
        get = null!;
        set = null!;
        route = null;
        given = start = end = default!;
        speed = 0;
        isRelative = isFrom = false;
        anchor = Anchor.None;
        spare.Push(this);
    }
}
