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
        Spring spring = Spring.During(seconds, frequency, damping);
        T end = goal(), away = Blend<T>.Of.Subtract(get(of), end);
        T next = Sum(away, spring.PlaceOfPlace, speed, spring.PlaceOfSpeed);
        speed = Sum(away, spring.SpeedOfPlace, speed, spring.SpeedOfSpeed);
        set(of, Blend<T>.Of.Add(end, next));
        return true;
    }

    static T Sum(T a, float timesA, T b, float timesB) =>
        Blend<T>.Of.Add(Blend<T>.Of.Between(default!, a, timesA), Blend<T>.Of.Between(default!, b, timesB));

    protected override void Leave(bool beforeStart) { }

    public override void Recycle() { }
}
