using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;

namespace Common;

/// <summary>
/// Finds insults in what players call themselves and their teams, by the table "profanities". Its words are patterns of letters; spaces,
/// accents, doubled letters, and signs or foreign letters that look alike don't hide them. "^" and "$" stand for the ends of a word: what
/// harmless words have in them as well, such as the Scunthorpe in their name, is listed so.
/// </summary>
public static partial class ProfanityFilters
{
    /// <summary>Letters that an insult in several pieces may have together.</summary>
    const int Longest = 24;

    /// <summary>What is written in a letter's place.</summary>
    static readonly Dictionary<char, string> _characterSubstitutions = new()
    {
        ['a'] = "a4@*", ['b'] = "b8", ['c'] = "ck(", ['e'] = "e3*", ['g'] = "g9", ['i'] = "i1!|l*", ['k'] = "kc", ['l'] = "l1|!", ['o'] = "o0*", ['s'] = "s5$z", ['t'] = "t7+", ['u'] = "uv*", ['z'] = "z2s",
    };

    /// <summary>Letters with accents, Cyrillic and Greek ones, and what they pass for. The framework's own tables are not there on every machine.</summary>
    const string Foreign = "авекмнорстухіѕјαβεικνορτυχƒłøđıæœàáâãäåçèéêëìíîïñòóôõöùúûüýÿāăąćĉċčďēĕėęěĝğġģĥĩīĭįĵķĺļľńņňōŏőŕŗřśŝşšţťũūŭůűųŵŷźżž",
        Latin = "abekmhopctyxisjabeikvoptuxflodiaoaaaaaaceeeeiiiinooooouuuuyyaaaccccdeeeeegggghiiiijklllnnnooorrrssssttuuuuuuwyzzz";

    /// <summary>Wide letters, as in East Asian texts, have the codes of the plain ones so much higher.</summary>
    const int Wide = 0xfee0;

    static (string Words, Regex Within, Regex Whole) _built = ("", new("$^"), new("$^"));

    [GeneratedRegex(@"[\p{L}\p{Nd}@$!|+*(]+")]
    private static partial Regex Words { get; }

    public static bool hasProfanity(string stringToCheck, IRuleWorld world)
    {
        (_, Regex within, Regex whole) = Build(string.Join('|', (world.Table("profanities") ?? []).Select(static row => Values.Text(row.Value("word")))));
        string[] words = [.. Words.Matches(Plain(stringToCheck)).Select(static word => word.Value)];
        for (int first = 0; first < words.Length; first++)
        {
            string run = words[first];
            if (within.IsMatch(run) || whole.IsMatch(run) || whole.IsMatch(run.Trim("0123456789!|+*(".ToCharArray())))
                return true;
            // Pieces count when they are an insult from end to end: "f u c k", but not "has hit".
            for (int next = first + 1; next < words.Length && (run += words[next]).Length <= Longest; next++)
                if (whole.IsMatch(run))
                    return true;
        }
        return false;
    }

    static string Plain(string text)
    {
        var plain = new StringBuilder();
        foreach (char c in text.ToLowerInvariant().Replace("ß", "ss"))
            if (char.GetUnicodeCategory(c) is not (UnicodeCategory.NonSpacingMark or UnicodeCategory.Format))
                plain.Append(Foreign.IndexOf(c) is >= 0 and var at ? Latin[at] : c is >= '！' and <= '～' ? (char)(c - Wide) : c);
        return plain.ToString();
    }

    static (string, Regex, Regex) Build(string words)
    {
        if (_built.Words == words)
            return _built;
        string pattern = string.Concat(words.Select(static c => char.IsAsciiLetterLower(c) ? $"(?:[{Regex.Escape(_characterSubstitutions.GetValueOrDefault(c, $"{c}"))}]+)" : $"{c}"));
        const RegexOptions Options = RegexOptions.CultureInvariant | RegexOptions.NonBacktracking;
        return _built = words.Length == 0 ? (words, new("$^"), new("$^")) : (words, new(pattern, Options), new($"^(?:{pattern})$", Options));
    }
}
