using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;

namespace Common;

/// <summary>
/// Finds insults in what players call themselves and their teams, by the table "profanities". Its words are patterns of letters; spaces,
/// accents, repeated letters, and signs or foreign letters that look alike don't hide them. "^" and "$" stand for the ends of a word: what
/// harmless words have in them as well, such as the Scunthorpe in their name, is listed so. What still looks like one and is none stands
/// in the column "not".
/// </summary>
public static partial class ProfanityFilters
{
    /// <summary>Letters that an insult in several pieces may have together.</summary>
    const int Longest = 24;

    /// <summary>What is written in a letter's place.</summary>
    static readonly Dictionary<char, string> _characterSubstitutions = new()
    {
        ['a'] = "a4@*", ['b'] = "b8", ['c'] = "ck(*", ['e'] = "e3*", ['g'] = "g9", ['h'] = "h*", ['i'] = "i1!|l*", ['k'] = "kc", ['l'] = "l1|!",
        ['o'] = "o0*", ['s'] = "s5$z", ['t'] = "t7+", ['u'] = "uv*", ['z'] = "z2s",
    };

    /// <summary>Letters with accents, Cyrillic and Greek ones, and what they pass for. The framework's own tables are not there on every machine.</summary>
    const string Foreign = "авекмнорстухіѕјαβεικνορτυχƒłøđıæœàáâãäåçèéêëìíîïñòóôõöùúûüýÿāăąćĉċčďēĕėęěĝğġģĥĩīĭįĵķĺļľńņňōŏőŕŗřśŝşšţťũūŭůűųŵŷźżž",
        Latin = "abekmhopctyxisjabeikvoptuxflodiaoaaaaaaceeeeiiiinooooouuuuyyaaaccccdeeeeegggghiiiijklllnnnooorrrssssttuuuuuuwyzzz";

    /// <summary>Wide letters, as in East Asian texts, have the codes of the plain ones so much higher.</summary>
    const int Wide = 0xfee0;

    /// <summary>The insults within a word, those that are all of it, and words that are none.</summary>
    static (string Table, Regex[] Within, Regex[] Whole, Regex[] Harmless) _built = ("", [], [], []);

    /// <summary>"Who're" is one word, and no insult.</summary>
    [GeneratedRegex(@"[\p{L}\p{Nd}@$!|+*(]+(?:['’]re\b)?")]
    private static partial Regex Words { get; }

    /// <summary>More of a sign in a row says no more, and there would be countless ways to share it among the letters of a pattern.</summary>
    [GeneratedRegex(@"(.)\1{4,}")]
    private static partial Regex Rows { get; }

    public static bool hasProfanity(string stringToCheck, IRuleWorld world)
    {
        (_, Regex[] within, Regex[] whole, Regex[] harmless) = Build([.. world.Table("profanities") ?? []]);
        string[] words = [.. Words.Matches(Plain(stringToCheck)).Select(static word => word.Value).Where(word => !Has(harmless, word))];
        for (int first = 0; first < words.Length; first++)
        {
            string run = words[first];
            if (Has(within, run) || Has(whole, run) || Has(whole, run.Trim("0123456789!|+*(".ToCharArray())))
                return true;
            // Pieces count when they are an insult from end to end: "f u c k", but neither "has hit" nor "go, ok?".
            for (int next = first + 1; next < words.Length && (run += words[next]).Length <= Longest; next++)
                if (Has(whole, run) && !Has(harmless, string.Join(' ', words[first..(next + 1)])))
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
        return Rows.Replace(plain.ToString(), "$1$1$1$1");
    }

    static bool Has(Regex[] patterns, string word) => Array.Exists(patterns, pattern => pattern.IsMatch(word));

    static (string, Regex[], Regex[], Regex[]) Build(List<IDesignRow> table)
    {
        List<string> words = Column("word"), not = Column("not");
        string read = string.Join('\n', words.Concat(not));
        if (_built.Table == read)
            return _built;
        List<string> patterns = words.ConvertAll(static word => string.Concat(word.Select(static c => char.IsAsciiLetterLower(c) ? Letter(c) : $"{c}")));
        return _built = (read, Find(patterns), Find(patterns.ConvertAll(Whole)), Find(not.ConvertAll(Whole)));

        List<string> Column(string name) => [.. table.Select(row => Plain(Values.Text(row.Value(name)))).Where(static text => text.Length > 0)];

        static string Whole(string pattern) => $"^(?:{pattern})$";

        static Regex[] Find(List<string> patterns) => [.. patterns.Select(static pattern => new Regex(pattern, RegexOptions.CultureInvariant))];
    }

    /// <summary>The same sign any number of times: "fuuuck", but not the "fl" of "flick".</summary>
    static string Letter(char letter) => $"(?:{string.Join('|', _characterSubstitutions.GetValueOrDefault(letter, $"{letter}").Select(static c => $"{Regex.Escape($"{c}")}+"))})";
}
