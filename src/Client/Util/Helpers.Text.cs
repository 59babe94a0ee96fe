using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Text.RegularExpressions;

namespace Ridar;

public static partial class Helpers
{
    const string Letters = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789";
    const string Extended = "\"!#$%&'()*+,-2./0123456789:;<=>?@ABCDEFGHIJKLMNOPQRSTVWXYZ[]^_";

    /// <summary>Whether a cell or reply says anything: empty lists and zeros stand for nothing in data.</summary>
    public static bool IsStringClean([NotNullWhen(true)] string? text) => VexmorML.HasVexmorMLContent(text);

    /// <summary>A colour as "#ff8800", with alpha "#ff880080", or as 255,136,0.</summary>
    public static Color stringToColor(string text)
    {
        if (text.Split(',') is [var red, var green, var blue, ..] &&
            Values.TryDouble(red, out double r) && Values.TryDouble(green, out double g) && Values.TryDouble(blue, out double b))
            return new((float)r / 255, (float)g / 255, (float)b / 255);
        if (!Color.TryParse(text, out Color color))
            Engine.Log.Error($"Failed parsing colour string: {text}");
        return color;
    }

    /// <summary>As "#FF8800FF".</summary>
    public static string colorToString(Color colour) => $"{colour}".ToUpperInvariant();

    /// <summary>How many characters a player sees: an emoji is one, whatever it is made of.</summary>
    public static int getTextLength(string text) => new StringInfo(text).LengthInTextElements;

    /// <summary>Puts something behind so many characters as players count them.</summary>
    public static string insertEmojiAtIndex(string inputString, string insert, int index)
    {
        int[] starts = StringInfo.ParseCombiningCharacters(inputString);
        return inputString.Insert(index >= starts.Length ? inputString.Length : starts[Math.Max(0, index)], insert);
    }

    /// <summary>
    /// Limits a field to so many characters as players count them. A field itself counts the pieces that they are made of, so
    /// its limit follows what has been typed.
    /// </summary>
    public static void updateInputLimit(TextField field, int max) =>
        field.MaxLength = getTextLength(field.Value) >= max ? field.Value.Length : 4 * max;

    public static bool isEmailValid(string email) => Email.IsMatch(email);

    /// <summary>Whether the name is still the one that the server made up.</summary>
    public static bool isDefaultStyleName(string name) =>
        settingString("default_name_regex") is { Length: > 0 } pattern && Regex.IsMatch(name, pattern);

    /// <summary>
    /// The place of the text that takes the fewest changes to become this one. Shorter ones don't count; without any others it
    /// is the first.
    /// </summary>
    public static int FindClosestMatchStringIndex(string text, IReadOnlyList<string> candidates)
    {
        int best = 0, fewest = int.MaxValue;
        for (int i = 0; i < candidates.Count; i++)
            if (candidates[i].Length >= text.Length && LevenshteinDistance(text, candidates[i]) is var changes && changes < fewest)
                (best, fewest) = (i, changes);
        return best;
    }

    /// <summary>The text itself that <see cref="FindClosestMatchStringIndex"/> finds.</summary>
    public static string FindClosestMatchString(string text, IReadOnlyList<string> candidates) => candidates[FindClosestMatchStringIndex(text, candidates)];

    /// <summary>A small letter that the text lacks; empty when it has them all.</summary>
    public static string GetRandomLetter(string text)
    {
        List<char> left = [.. "abcdefghijklmnopqrstuvwxyz".Except(text)];
        return left.Count == 0 ? "" : $"{Rng.Pick(left)}";
    }

    /// <summary>Letters and digits, or with the extended set also signs.</summary>
    public static string RandomString(int length, bool extendedSet = false) => string.Create(length, extendedSet ? Extended : Letters, static (text, from) =>
    {
        foreach (ref char letter in text)
            letter = from[Rng.Int(0, from.Length)];
    });

    /// <summary>The name with what analytics services allow: letters, digits and underscores, and no digit at the start.</summary>
    public static string ToFirebaseSafeName(string name)
    {
        string safe = string.Concat(name.Replace(' ', '_').Where(static c => char.IsAsciiLetterOrDigit(c) || c == '_'));
        return safe.Length > 0 && char.IsAsciiDigit(safe[0]) ? $"fire_{safe}" : safe;
    }

    /// <summary>The text that the table "stringuistics" has under a name, with its places filled; the name itself when there is none.</summary>
    public static string Localize(string name, params object?[] p)
    {
        if (TypeSelect.Select("stringuistics")?.firstWith("name", name)?.getString("text") is not { } text)
            return name;
        try
        {
            return string.Format(Localizations2.Numbers, text, p).Replace("\\n", "\n");
        }
        catch (FormatException)
        {
            return text;
        }
    }

    /// <summary>Letters to add, drop or exchange between two texts.</summary>
    public static int LevenshteinDistance(string from, string to)
    {
        int[] row = [.. Enumerable.Range(0, to.Length + 1)];
        for (int i = 1; i <= from.Length; i++)
        {
            int diagonal = row[0];
            row[0] = i;
            for (int j = 1; j <= to.Length; j++)
            {
                int exchanged = diagonal + (from[i - 1] == to[j - 1] ? 0 : 1);
                diagonal = row[j];
                row[j] = Math.Min(exchanged, Math.Min(row[j], row[j - 1]) + 1);
            }
        }
        return row[^1];
    }

    [GeneratedRegex(@"^[^@\s]+@[^@\s]+\.[^@\s]+\z")]
    private static partial Regex Email { get; }
}
