using System.Diagnostics.CodeAnalysis;

namespace Engine;

/// <summary>Distances from the four edges. Written as one number for all, two (sides, then top and bottom) or four: left, top, right, bottom.</summary>
public readonly record struct Edges(float Left, float Top, float Right, float Bottom) : IParsable<Edges>
{
    public Edges(float all) : this(all, all, all, all) { }

    public static Edges operator *(Edges edges, float by) => new(edges.Left * by, edges.Top * by, edges.Right * by, edges.Bottom * by);

    public static Edges Parse(string s, IFormatProvider? provider) =>
        Notation.Expect(TryParse(s, provider, out Edges edges), edges, s, "'20', '20 10' or '20 10 20 30'");

    public static bool TryParse([NotNullWhen(true)] string? s, IFormatProvider? provider, out Edges result)
    {
        Span<float> n = stackalloc float[4];
        bool read = new Notation(s).Numbers(n, out int count);
        result = count switch { 1 => new(n[0]), 2 => new(n[0], n[1], n[0], n[1]), _ => new(n[0], n[1], n[2], n[3]) };
        return read && count is 1 or 2 or 4;
    }
}
