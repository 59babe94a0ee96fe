namespace Engine;

/// <summary>Draws a value to a goal that may move, without ever ending.</summary>
sealed class SpringTween<TTarget, T> : RunningTween where TTarget : class
{
    readonly TTarget of;
    readonly Func<TTarget, T> get;
    readonly Action<TTarget, T> set;
    readonly Func<T> goal;
    readonly double frequency, damping;
    T speed = default!;
    long last;

    public SpringTween(TTarget of, Func<TTarget, T> get, Action<TTarget, T> set, Func<T> goal, float seconds, float bounce)
    {
        Target = this.of = of;
        this.get = get;
        this.set = set;
        this.goal = goal;
        Duration = Endless;
        frequency = Math.Tau / Math.Max(seconds, 1e-3);
        damping = Math.Clamp(1 - bounce, 0.05, 1);
    }

    protected override void Begin() { }

    protected override long NextInside(bool forward) => forward ? Duration : 0;

    protected override bool MoveInside(long to, bool fire)
    {
        double seconds = (to - last) / (double)Second;
        last = to;
        if (seconds <= 0 || IsDead)
            return true;
        // The exact way of a damped spring, so that long frames swing no wider than short ones.
        double decay = Math.Exp(-damping * frequency * seconds), own = frequency * Math.Sqrt(1 - damping * damping);
        (double sin, double cos) = Math.SinCos(own * seconds);
        double side = own > 1e-6 ? sin / own : seconds;
        T end = goal(), away = Blend<T>.Of.Subtract(get(of), end);
        T next = Sum(away, decay * (cos + damping * frequency * side), speed, decay * side);
        speed = Sum(away, -decay * frequency * frequency * side, speed, decay * (cos - damping * frequency * side));
        set(of, Blend<T>.Of.Add(end, next));
        return true;
    }

    static T Sum(T a, double timesA, T b, double timesB) =>
        Blend<T>.Of.Add(Blend<T>.Of.Between(default!, a, (float)timesA), Blend<T>.Of.Between(default!, b, (float)timesB));

    protected override void Leave(bool beforeStart) { }

    public override void Recycle() { }
}
