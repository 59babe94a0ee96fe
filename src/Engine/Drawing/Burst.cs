/*
 * Reads a time and a particle count from exactly two numbers, with the limits checked in TryParse.
 */
using System.Diagnostics.CodeAnalysis;

namespace Engine;

/// <summary>Particles that come all at once, written as when and how many: "0.2 30".</summary>
public readonly record struct Burst(float Time, int Count) : IParsable<Burst>
{
    public static Burst Parse(string s, IFormatProvider? provider) =>
        Notation.Expect(TryParse(s, provider, out Burst burst), burst, s, "'0.2 30'");

    public static bool TryParse([NotNullWhen(true)] string? s, IFormatProvider? provider, out Burst result)
    {
        Span<float> n = stackalloc float[4];
        bool read = new Notation(s).Numbers(n, out int count);
        result = new(n[0], (int)n[1]);
        // Tests the number before its fraction was cut off, so "0.2 0.9" is refused instead of
        // giving a Count of 0.
        return read && count == 2 && n[0] >= 0 && n[1] >= 1;
    }
}
