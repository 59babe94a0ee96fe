using System.Text.RegularExpressions;

namespace Common;

public static partial class PlayerNames
{
    [GeneratedRegex(@"[ \p{P}]")]
    private static partial Regex Gaps { get; }

    [GeneratedRegex(@"^Guest \d{4}$")]
    private static partial Regex Default { get; }

    /// <summary>Of a new player who hasn't chosen one.</summary>
    public static string DefaultOf(string playerId) => $"Guest {playerId[^4..]}";

    public static bool IsDefault(string name) => Default.IsMatch(name);

    /// <summary>Whether a name has a word of the table "profanities" in it, however it is spaced and written. The words are patterns.</summary>
    public static bool IsOffensive(string name, IRuleWorld world) => ProfanityFilters.hasProfanity(name, world);
}
