namespace Engine;

/// <summary>Another way from start to end than the straight one.</summary>
abstract class Route<T>
{
    /// <summary>How long the way is; null where that is the distance.</summary>
    public virtual float? Length => null;

    public abstract void Begin(T start, T end);

    /// <summary>Where one is after that part of the way.</summary>
    public abstract T At(float share);
}
