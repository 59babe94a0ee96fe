namespace Engine;

/// <summary>A length in units, or, written with a percent sign, in parts of the text's size.</summary>
readonly record struct Measure(float Value, bool IsPart)
{
    public static bool TryParse(ReadOnlySpan<char> text, out Measure measure)
    {
        bool part = text.EndsWith("%");
        bool read = Notation.IsNumber(part ? text[..^1] : text, out float value);
        measure = new(part ? value / 100 : value, part);
        return read;
    }
}
