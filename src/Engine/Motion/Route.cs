namespace Engine;

/// <summary>Another way from start to end than the straight one.</summary>
abstract class Route<T>
{
    /// <summary>How long the way is; null where that is the distance.</summary>
    public virtual float? Length => null;

    /// <summary>Comes back to where it began.</summary>
    public virtual bool IsRound => false;

    public abstract void Begin(T start, T end);

    /// <summary>Where one is after that part of the time.</summary>
    public virtual T At(float t, in Easer easer) => At(easer.At(t));

    /// <summary>Where one is after that part of the way.</summary>
    protected abstract T At(float share);
}
