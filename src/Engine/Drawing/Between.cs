/*
 * Keeps a range as two ends that TryParse fills from one or two numbers, and Pick draws a value
 * from it through Rng.
 */
using System.Diagnostics.CodeAnalysis;

namespace Engine;

/// <summary>Any number between two, written "0.5 1.2", or always the same one, written "1".</summary>
public readonly record struct Between(float Min, float Max) : IParsable<Between>
{
    public static implicit operator Between(float always) => new(always, always);

    public float Pick() => Min == Max ? Min : Rng.Float(Min, Max);

    public static Between Parse(string s, IFormatProvider? provider) =>
        Notation.Expect(TryParse(s, provider, out Between between), between, s, "'1' or '0.5 1.2'");

    public static bool TryParse([NotNullWhen(true)] string? s, IFormatProvider? provider, out Between result)
    {
        Span<float> n = stackalloc float[4];
        bool read = new Notation(s).Numbers(n, out int count);
        // A lone number becomes both ends: "1" gives Min 1 and Max 1, and Pick then returns 1
        // without using Rng.
        result = new(n[0], count == 1 ? n[0] : n[1]);
        return read && count is 1 or 2;
    }
}
