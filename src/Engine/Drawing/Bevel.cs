using System.Diagnostics.CodeAnalysis;

namespace Engine;

/// <summary>
/// What makes a panel look solid: an edge of light inside its top and one of shade inside its foot, written as the height
/// and colour of each: "5 #ffffff80 9 #00000040".
/// </summary>
public readonly record struct Bevel(float Top, Color Light, float Foot, Color Shade) : IParsable<Bevel>
{
    public static Bevel Parse(string s, IFormatProvider? provider) =>
        Notation.Expect(TryParse(s, provider, out Bevel bevel), bevel, s, "'5 #ffffff80 9 #00000040'");

    public static bool TryParse([NotNullWhen(true)] string? s, IFormatProvider? provider, out Bevel result)
    {
        var text = new Notation(s);
        result = default;
        if (!(text.Number(out float top) && text.Color(out Color light) && text.Number(out float foot) && text.Color(out Color shade)))
            return false;
        result = new(top, light, foot, shade);
        return text.AtEnd;
    }
}
