using System.Diagnostics.CodeAnalysis;

namespace Engine;

/// <summary>A line along the inside of an outline, written as its width and how it is filled: "4 #5a145a", "6 #ffe27a #f59a1c".</summary>
public sealed record Stroke(float Width, Fill Fill) : IParsable<Stroke>
{
    public static Stroke Parse(string s, IFormatProvider? provider) =>
        Notation.Expect(TryParse(s, provider, out Stroke? stroke), stroke!, s, "'4 #5a145a' or '6 #ffe27a #f59a1c'");

    public static bool TryParse([NotNullWhen(true)] string? s, IFormatProvider? provider, [MaybeNullWhen(false)] out Stroke result)
    {
        var text = new Notation(s);
        result = text.Number(out float width) && width >= 0 && Fill.Read(ref text) is { } fill ? new(width, fill) : null;
        return result != null;
    }
}
