using System.Text.RegularExpressions;

namespace Common;

public static partial class PlayerNames
{
    [GeneratedRegex(@"^Guest \d{4}$")]
    private static partial Regex Default { get; }

    /// <summary>Of a new player who hasn't chosen one.</summary>
    public static string DefaultOf(string playerId) => $"Guest {playerId[^4..]}";

    public static bool IsDefault(string name) => Default.IsMatch(name);
}
