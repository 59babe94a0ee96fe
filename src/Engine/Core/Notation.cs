using System.Globalization;

namespace Engine;

/// <summary>
/// Reads the short notations of templates: numbers, colours and words, separated by spaces or commas, as in "0 -6 12 #00000066".
/// </summary>
ref struct Notation(ReadOnlySpan<char> text)
{
    ReadOnlySpan<char> _rest = text;

    public bool AtEnd => _rest.Trim(" ,").IsEmpty;

    public bool Number(out float number)
    {
        bool read = IsNumber(Peek(out int end), out number);
        if (read)
            _rest = _rest[end..];
        return read;
    }

    public bool Color(out Color color) => Color(out color, out float place) && float.IsNaN(place);

    /// <summary>A colour that may say where in a gradient it stands: "#ffcc00@0.3"; without that the place is not a number.</summary>
    public bool Color(out Color color, out float place)
    {
        ReadOnlySpan<char> word = Peek(out int end);
        int at = word.IndexOf('@');
        place = float.NaN;
        color = default;
        if (word.IsEmpty || !char.IsLetter(word[0]) && word[0] != '#' || !Engine.Color.TryParse(at < 0 ? word : word[..at], out color))
            return false;
        if (at > 0 && !IsNumber(word[(at + 1)..], out place))
            return false;
        _rest = _rest[end..];
        return true;
    }

    public bool Word(ReadOnlySpan<char> expected)
    {
        bool read = Peek(out int end).Equals(expected, StringComparison.OrdinalIgnoreCase);
        if (read)
            _rest = _rest[end..];
        return read;
    }

    /// <summary>All that is left, when it is one to four numbers.</summary>
    public bool Numbers(scoped Span<float> four, out int count)
    {
        for (count = 0; count < 4 && Number(out float number); count++)
            four[count] = number;
        return count > 0 && AtEnd;
    }

    readonly ReadOnlySpan<char> Peek(out int end)
    {
        int start = 0;
        while (start < _rest.Length && _rest[start] is ' ' or ',')
            start++;
        end = start;
        while (end < _rest.Length && _rest[end] is not (' ' or ','))
            end++;
        return _rest[start..end];
    }

    /// <summary>How all files of the game write numbers, whatever the player's language.</summary>
    public static bool IsNumber(ReadOnlySpan<char> text, out float number) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out number) && float.IsFinite(number);

    /// <summary>The value, or the exception that tells what such a value looks like.</summary>
    public static T Expect<T>(bool read, T value, string text, string form) =>
        read ? value : throw new FormatException($"'{text}' should look like {form}");
}
