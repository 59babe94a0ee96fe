using System.Globalization;
using System.Text;

namespace Common;

/// <summary>What players write for others to read.</summary>
public static class PlayerTexts
{
    /// <summary>Letters that are drawn as nothing.</summary>
    const string Blank = "\u115f\u1160\u2800\u3164\uffa0";

    /// <summary>The text in one line, so that no line is taller than its words.</summary>
    public static string OneLine(string text) => string.Concat(text.Select(static c => char.IsControl(c) || c is '\u2028' or '\u2029' ? ' ' : c)).Trim();

    /// <summary>Whether there is anything to see: a name of signs without a shape would be nobody's.</summary>
    public static bool IsVisible(string text) => text.EnumerateRunes().Any(static rune => !(rune.IsBmp && Blank.Contains((char)rune.Value)) && Rune.GetUnicodeCategory(rune) is not
        (UnicodeCategory.Control or UnicodeCategory.Format or UnicodeCategory.SpaceSeparator or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator or UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark));
}
