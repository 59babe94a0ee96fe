/*
 * Pulls a value towards a goal that is read anew on each move, using the exact spring step of
 * Spring.During. The speed is carried from move to move, so a goal that jumps bends the motion
 * instead of restarting it.
 */
namespace Engine;

/// <summary>Draws a value to a goal that may move, without ever ending.</summary>
sealed class SpringTween<TTarget, T> : RunningTween where TTarget : class
{
    readonly TTarget _of;
    readonly Func<TTarget, T> _get;
    readonly Action<TTarget, T> _set;
    readonly Func<T> _goal;
    readonly double _frequency, _damping;
    T _speed = default!;
    long _last;

    public SpringTween(TTarget of, Func<TTarget, T> get, Action<TTarget, T> set, Func<T> goal, float seconds, float bounce)
    {
        Target = this._of = of;
        this._get = get;
        this._set = set;
        this._goal = goal;
        Duration = Endless;
        _frequency = Math.Tau / Math.Max(seconds, 1e-3);
        // Bounce 0 gives 1, which does not swing; the floor of 0.05 makes even the bounciest
        // spring settle.
        _damping = Math.Clamp(1 - bounce, 0.05, 1);
    }

    protected override void Begin() { }

    protected override long NextInside(bool forward) => forward ? Duration : 0;

    protected override bool MoveInside(long to, bool fire)
    {
        double seconds = (to - _last) / (double)Second;
        // Kept up to date even when time goes back, so the next step forward is measured from
        // there.
        _last = to;
        if (seconds <= 0 || IsDead)
            return true;
        Spring spring = Spring.During(seconds, _frequency, _damping);
        T end = _goal(), away = Blend<T>.Of.Subtract(_get(_of), end);
        T next = Sum(away, spring.PlaceOfPlace, _speed, spring.PlaceOfSpeed);
        _speed = Sum(away, spring.SpeedOfPlace, _speed, spring.SpeedOfSpeed);
        _set(_of, Blend<T>.Of.Add(end, next));
        return true;
    }

    /// <summary>
    /// Blending from default by a factor serves as multiplication.
    /// </summary>
    static T Sum(T a, float timesA, T b, float timesB) =>
        Blend<T>.Of.Add(Blend<T>.Of.Between(default!, a, timesA), Blend<T>.Of.Between(default!, b, timesB));

    protected override void Leave(bool beforeStart) { }

    public override void Recycle() { }
}
