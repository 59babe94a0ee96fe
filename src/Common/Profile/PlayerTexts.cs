using System.Globalization;
using System.Text;

namespace Common;

/// <summary>What players write for others to read.</summary>
public static class PlayerTexts
{
    /// <summary>Letters that are drawn as nothing.</summary>
    const string Blank = "\u115f\u1160\u2800\u3164\uffa0";

    /// <summary>A mark that is none, like those that only choose between forms of a letter.</summary>
    const int Joiner = 0x34f;

    /// <summary>The text in one line, so that no line is taller than its words.</summary>
    public static string OneLine(string text) => string.Concat(text.Select(static c => char.IsControl(c) || c is '\u2028' or '\u2029' ? ' ' : c)).Trim();

    /// <summary>Whether there is anything to see: a name of signs without a shape would be nobody's.</summary>
    public static bool IsVisible(string text) => text.EnumerateRunes()
        .Any(static rune => HasShape(rune) && Rune.GetUnicodeCategory(rune) is not (UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark));

    /// <summary>Whether two texts look the same but for their spaces and capitals: signs without a shape make no other name.</summary>
    public static bool LookAlike(string one, string other) => string.Equals(Seen(one), Seen(other), StringComparison.OrdinalIgnoreCase);

    static string Seen(string text) => string.Concat(text.EnumerateRunes()
        .Where(static rune => HasShape(rune) && rune.Value is not (Joiner or >= 0xfe00 and <= 0xfe0f or >= 0xe0100 and <= 0xe01ef)));

    static bool HasShape(Rune rune) => !(rune.IsBmp && Blank.Contains((char)rune.Value)) && Rune.GetUnicodeCategory(rune) is not
        (UnicodeCategory.Control or UnicodeCategory.Format or UnicodeCategory.SpaceSeparator or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator);
}
