/*
 * Holds a colour as four floats and turns it into text, back again, and into SkiaSharp's colour
 * types. Parse and the string overload both go through the span TryParse, which settles what the
 * text means and ends with hex digits. ToString writes eight of those digits, so its result can be
 * read back, though only in steps of 1/255 and within 0 to 1.
 */
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using SkiaSharp;

namespace Engine;

/// <summary>Red, green, blue and alpha from 0 to 1, not premultiplied.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1) : IParsable<Color>
{
    public static readonly Color White = new(1, 1, 1);
    public static readonly Color Black = new(0, 0, 0);
    /// <summary>
    /// White rather than black under zero alpha, so a Lerp from here to White changes only the
    /// alpha.
    /// </summary>
    public static readonly Color Clear = new(1, 1, 1, 0);

    public Color WithAlpha(float alpha) => this with { A = alpha };

    public static Color operator *(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    /// <summary>
    /// t is not clamped: 1.5 goes half the distance beyond b.
    /// </summary>
    public static Color Lerp(Color a, Color b, float t) =>
        new(a.R + (b.R - a.R) * t, a.G + (b.G - a.G) * t, a.B + (b.B - a.B) * t, a.A + (b.A - a.A) * t);

    /// <summary>
    /// Reads #rgb, #rgba, #rrggbb and #rrggbbaa, with or without the leading sign, the names of the style files, and those of
    /// the plainest colours.
    /// </summary>
    public static bool TryParse(ReadOnlySpan<char> text, out Color color)
    {
        // Text that can't be read leaves White in the result. A leading # skips both name lookups,
        // and a style name wins over hex digits spelt the same.
        color = White;
        if (text.StartsWith("#"))
            text = text[1..];
        else if (Styles.Color(text, out Color styled))
        {
            color = styled;
            return true;
        }
        else if (Named(text) is { } named)
            text = named;
        if (!uint.TryParse(text, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out uint v))
            return false;
        switch (text.Length)
        {
            case 3:
                // Each digit is a part of 15: "f90" gives 15/15, 9/15 and 0/15, so 1, 0.6 and 0.
                color = new((v >> 8 & 15) / 15f, (v >> 4 & 15) / 15f, (v & 15) / 15f);
                return true;
            case 4:
                color = new((v >> 12 & 15) / 15f, (v >> 8 & 15) / 15f, (v >> 4 & 15) / 15f, (v & 15) / 15f);
                return true;
            case 6:
                color = new((v >> 16 & 255) / 255f, (v >> 8 & 255) / 255f, (v & 255) / 255f);
                return true;
            case 8:
                color = new((v >> 24) / 255f, (v >> 16 & 255) / 255f, (v >> 8 & 255) / 255f, (v & 255) / 255f);
                return true;
            default:
                return false;
        }
    }

    public static Color Parse(string s, IFormatProvider? provider) =>
        TryParse(s, out Color color) ? color : throw new FormatException($"'{s}' is no colour{Styles.ColorHint(s)}");

    public static bool TryParse([NotNullWhen(true)] string? s, IFormatProvider? provider, out Color result) => TryParse(s, out result);

    static string? Named(ReadOnlySpan<char> name) => name switch
    {
        "white" => "fff",
        "black" => "000",
        "grey" or "gray" => "888",
        "red" => "f22",
        "orange" => "f90",
        "yellow" => "fe0",
        "green" => "2b3",
        "blue" => "27f",
        "purple" => "93e",
        "pink" => "f6b",
        _ => null,
    };

    public static implicit operator SKColorF(Color c) => new(c.R, c.G, c.B, c.A);

    public static explicit operator SKColor(Color c) => (SKColor)(SKColorF)c;

    public override string ToString() => $"#{Byte(R):x2}{Byte(G):x2}{Byte(B):x2}{Byte(A):x2}";

    /// <summary>
    /// Clamped first, since a part above 1 would need more than two hex digits.
    /// </summary>
    static int Byte(float part) => (int)MathF.Round(Math.Clamp(part, 0, 1) * 255);
}
