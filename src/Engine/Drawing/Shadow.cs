using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Engine;

/// <summary>A soft shadow, written as how far it lies to the right and up, its blur and its colour: "0 -6 12 #00000066".</summary>
public readonly record struct Shadow(Vector2 Offset, float Blur, Color Color) : IParsable<Shadow>
{
    public bool IsVisible => Color.A > 0;

    /// <summary>How far it can be seen beyond what casts it.</summary>
    public float Reach => IsVisible ? Blur * 1.5f + MathF.Max(MathF.Abs(Offset.X), MathF.Abs(Offset.Y)) : 0;

    public static Shadow Parse(string s, IFormatProvider? provider) =>
        Notation.Expect(TryParse(s, provider, out Shadow shadow), shadow, s, "'0 -6 12 #00000066'");

    public static bool TryParse([NotNullWhen(true)] string? s, IFormatProvider? provider, out Shadow result)
    {
        var text = new Notation(s);
        result = default;
        if (!(text.Number(out float x) && text.Number(out float y) && text.Number(out float blur) && blur >= 0 && text.Color(out Color color)))
            return false;
        result = new(new(x, y), blur, color);
        return text.AtEnd;
    }
}
