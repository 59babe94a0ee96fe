namespace Engine;

/// <summary>What a tween must be able to do with the values of a type.</summary>
abstract class Blend<T>
{
    public static readonly Blend<T> Of = (Blend<T>?)Blends.Find(typeof(T)) ?? throw new NotSupportedException(
        $"No tween can go from one {typeof(T).Name} to another: use a number, a vector or a colour.");

    /// <summary>The way from <paramref name="a"/> to <paramref name="b"/>, of which <paramref name="t"/> was gone.</summary>
    public abstract T Between(T a, T b, float t);
    public abstract T Add(T a, T b);
    public abstract T Subtract(T a, T b);

    /// <summary>How far it is from 0, for tweens that have a speed in place of a duration.</summary>
    public abstract float Length(T a);
}
