using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>
/// One value on its way to another. It starts by itself in the frame it was made in. What is held here is a ticket: once
/// the tween is over, or when there never was one (<c>default</c>), everything said to it does nothing. Can be awaited, and
/// yielded in a routine.
/// </summary>
public readonly struct Tween : ITween, IEquatable<Tween>
{
    readonly RunningTween? _node;
    readonly uint _life;

    internal Tween(RunningTween node)
    {
        this._node = node;
        _life = node.Life;
    }

    internal Tween(RunningTween? node, uint life)
    {
        this._node = node;
        this._life = life;
    }

    RunningTween? ITween.Node => Node;
    internal RunningTween? Node => _node?.Life == _life ? _node : null;

    /// <summary>Brings a value to <paramref name="end"/>. Numbers, vectors and colours will do.</summary>
    public static Tween To<T>(Func<T> get, Action<T> set, T end, float seconds) where T : struct =>
        To((get, set), static a => a.get(), static (a, value) => a.set(value), end, seconds);

    /// <summary>
    /// The same for a value of <paramref name="target"/>, with which the tween ends. Static functions make no garbage:
    /// <c>Tween.To(bar, static b => b.Fill, static (b, fill) => b.Fill = fill, 1, 0.5f)</c>.
    /// </summary>
    public static Tween To<TTarget, T>(TTarget target, Func<TTarget, T> get, Action<TTarget, T> set, T end, float seconds) where T : struct =>
        Tweens.Start(ValueTween<TTarget, T>.Make(target, get, set, end, seconds, null));

    internal static Tween Along<TTarget, T>(TTarget target, Func<TTarget, T> get, Action<TTarget, T> set, T end, float seconds, Route<T> route) where T : struct =>
        Tweens.Start(ValueTween<TTarget, T>.Make(target, get, set, end, seconds, route));

    /// <summary>Continues when it has completed or was killed.</summary>
    public TweenAwaiter GetAwaiter() => new(this);

    public bool Equals(Tween other) => _node == other._node && _life == other._life;
    public override bool Equals(object? obj) => obj is Tween other && Equals(other);
    public override int GetHashCode() => HashCode.Combine(_node is null ? 0 : RuntimeHelpers.GetHashCode(_node), _life);
    public static bool operator ==(Tween a, Tween b) => a.Equals(b);
    public static bool operator !=(Tween a, Tween b) => !a.Equals(b);
}
