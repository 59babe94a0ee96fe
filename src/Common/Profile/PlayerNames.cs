using System.Text.RegularExpressions;

namespace Common;

public static partial class PlayerNames
{
    [GeneratedRegex(@"[ \p{P}]")]
    private static partial Regex Gaps { get; }

    /// <summary>Whether a name has a word of the table "profanities" in it, however it is spaced and written. The words are patterns.</summary>
    public static bool IsOffensive(string name, IRuleWorld world) => ProfanityFilters.hasProfanity(name, world);
}
