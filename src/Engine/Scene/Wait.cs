namespace Engine;

/// <summary>What a routine may wait for.</summary>
public sealed class Wait
{
    /// <summary>Until this frame has been drawn.</summary>
    public static readonly Wait EndOfFrame = new(static () => static () => true);

    readonly Func<Func<bool>> _begin;

    Wait(Func<Func<bool>> begin) => this._begin = begin;

    public static Wait Seconds(float seconds) => new(() =>
    {
        double end = Clock.Now + seconds;
        return () => Clock.Now >= end - 1e-4;
    });

    /// <summary>Seconds that <see cref="Clock.Scale"/> does not stretch.</summary>
    public static Wait RealSeconds(float seconds) => new(() =>
    {
        double end = Clock.Real + seconds;
        return () => Clock.Real >= end - 1e-4;
    });

    public static Wait Until(Func<bool> condition) => new(() => condition);

    internal Func<bool> Begin() => _begin();
}
