using System.Globalization;

namespace Engine;

/// <summary>A length in units, or, written with a percent sign, in parts of the text's size.</summary>
readonly record struct Measure(float Value, bool IsPart)
{
    public static bool TryParse(ReadOnlySpan<char> text, out Measure measure)
    {
        bool part = text.EndsWith("%");
        bool read = float.TryParse(part ? text[..^1] : text, NumberStyles.Float, CultureInfo.InvariantCulture, out float value) && float.IsFinite(value);
        measure = new(part ? value / 100 : value, part);
        return read;
    }
}
