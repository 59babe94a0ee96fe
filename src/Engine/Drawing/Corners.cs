using System.Diagnostics.CodeAnalysis;
using SkiaSharp;

namespace Engine;

/// <summary>Corner radii in units. Written as one number for all, or four: bottom left, top left, top right, bottom right.</summary>
public readonly record struct Corners(float BottomLeft, float TopLeft, float TopRight, float BottomRight) : IParsable<Corners>
{
    public Corners(float all) : this(all, all, all, all) { }

    public float Left => MathF.Max(BottomLeft, TopLeft);
    public float Right => MathF.Max(BottomRight, TopRight);
    public float Top => MathF.Max(TopLeft, TopRight);
    public float Bottom => MathF.Max(BottomLeft, BottomRight);

    /// <summary>Fills a round rectangle that is drawn with y pointing down; radii that do not fit shrink.</summary>
    internal void Apply(SKRoundRect shape, SKRect rect) => shape.SetRectRadii(rect,
        [new(TopLeft, TopLeft), new(TopRight, TopRight), new(BottomRight, BottomRight), new(BottomLeft, BottomLeft)]);

    /// <summary>The radii of an outline that runs that far inside this one.</summary>
    internal Corners Inside(float distance) => new(
        MathF.Max(0, BottomLeft - distance), MathF.Max(0, TopLeft - distance),
        MathF.Max(0, TopRight - distance), MathF.Max(0, BottomRight - distance));

    public static Corners Parse(string s, IFormatProvider? provider) =>
        Notation.Expect(TryParse(s, provider, out Corners corners), corners, s, "'24' or '24 24 0 0'");

    public static bool TryParse([NotNullWhen(true)] string? s, IFormatProvider? provider, out Corners result)
    {
        Span<float> n = stackalloc float[4];
        bool read = new Notation(s).Numbers(n, out int count);
        result = count == 1 ? new(n[0]) : new(n[0], n[1], n[2], n[3]);
        return read && count is 1 or 4;
    }
}
