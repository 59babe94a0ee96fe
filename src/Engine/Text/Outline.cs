/*
 * Reads and writes an outline as a width and a colour parted by spaces, in the invariant culture
 * both ways, so that "1.5" means the same on every machine.
 */
using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Engine;

/// <summary>A line around the letters, that many units wide outside of them. Written "6 #5a145a"; "none" for none.</summary>
public readonly record struct Outline(float Width, Color Color) : IParsable<Outline>
{
    public static Outline Parse(string text, IFormatProvider? provider = null) =>
        TryParse(text, provider, out Outline outline) ? outline : throw new FormatException($"'{text}' is no outline: write its width and colour, such as \"6 #5a145a\".");

    public static bool TryParse([NotNullWhen(true)] string? text, IFormatProvider? provider, out Outline outline)
    {
        outline = default;
        if (text is "none")
            return true;
        // A null text gives no parts and so fails like any other wrong count.
        string[] parts = text?.Split(' ', StringSplitOptions.RemoveEmptyEntries) ?? [];
        if (parts.Length != 2 || !float.TryParse(parts[0], CultureInfo.InvariantCulture, out float width) || !Color.TryParse(parts[1], out Color color))
            return false;
        outline = new(width, color);
        return true;
    }

    /// <summary>
    /// A width of zero or less is written as "none", which reads back as the default.
    /// </summary>
    public override string ToString() => Width > 0 ? string.Create(CultureInfo.InvariantCulture, $"{Width} {Color}") : "none";
}
