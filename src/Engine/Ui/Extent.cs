namespace Engine;

/// <summary>
/// What a thing asks of one axis: at least <paramref name="Min"/>, <paramref name="Preferred"/> where there is room, and
/// its share, <paramref name="Flexible"/>, of what is left over.
/// </summary>
public readonly record struct Extent(float Min, float Preferred, float Flexible = 0)
{
    internal static Extent Larger(Extent a, Extent b) =>
        new(MathF.Max(a.Min, b.Min), MathF.Max(a.Preferred, b.Preferred), MathF.Max(a.Flexible, b.Flexible));
}
