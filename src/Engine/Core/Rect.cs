/*
 * Describes a rectangle by its corner and size, from which the edges are derived, and reads one
 * through Notation.
 */
using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Engine;

/// <summary>A rectangle with y pointing up: <see cref="Min"/> is the bottom left corner. Written as x, y, width and height.</summary>
public readonly record struct Rect(Vector2 Min, Vector2 Size) : IParsable<Rect>
{
    public Rect(float x, float y, float width, float height) : this(new(x, y), new(width, height)) { }

    public Vector2 Max => Min + Size;
    public Vector2 Center => Min + Size / 2;
    public float Left => Min.X;
    public float Right => Min.X + Size.X;
    public float Bottom => Min.Y;
    public float Top => Min.Y + Size.Y;
    public float Width => Size.X;
    public float Height => Size.Y;

    /// <summary>
    /// Left and bottom edges belong to it, right and top don't, so a point on the border of two
    /// neighbours lies in just one.
    /// </summary>
    public bool Contains(Vector2 point) => point.X >= Left && point.X < Right && point.Y >= Bottom && point.Y < Top;

    public bool Overlaps(Rect other) => Left < other.Right && other.Left < Right && Bottom < other.Top && other.Bottom < Top;

    public static Rect Parse(string s, IFormatProvider? provider) =>
        Notation.Expect(TryParse(s, provider, out Rect rect), rect, s, "'0 0 0.5 1'");

    public static bool TryParse([NotNullWhen(true)] string? s, IFormatProvider? provider, out Rect result)
    {
        Span<float> n = stackalloc float[4];
        bool read = new Notation(s).Numbers(n, out int count);
        result = new(n[0], n[1], n[2], n[3]);
        // Three numbers read well too, hence the check for exactly four.
        return read && count == 4;
    }

    public static Rect Around(ReadOnlySpan<Vector2> points)
    {
        // Needs at least one point, as the first starts both corners. (1, 5) and (3, 2) give Min
        // (1, 2) and Size (2, 3).
        Vector2 min = points[0], max = points[0];
        foreach (Vector2 point in points)
        {
            min = Vector2.Min(min, point);
            max = Vector2.Max(max, point);
        }
        return new(min, max - min);
    }
}
