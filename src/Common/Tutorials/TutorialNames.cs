using System.Globalization;
using System.Text.RegularExpressions;

namespace Common;

/// <summary>What a tutorial is called in the player's rows and in commands, by the name of its asset.</summary>
public static partial class TutorialNames
{
    /// <summary>The column of the player's personal row that says that it was shown.</summary>
    public static string SeenKey(string asset) => $"seen_{Unfit.Replace(asset.Replace(' ', '_'), "")}";

    /// <summary>"intro_v3" is variant 3 of "intro"; without such an end it is -1.</summary>
    public static (string Name, int Variant) Variant(string asset) =>
        Ending.Match(asset) is { Success: true } end && int.TryParse(end.Groups[1].Value, CultureInfo.InvariantCulture, out int variant)
        ? (asset[..end.Index], variant)
        : (asset, -1);

    [GeneratedRegex("[^a-zA-Z0-9_. ]+")]
    private static partial Regex Unfit { get; }

    [GeneratedRegex(@"_v([0-9]+)\z")]
    private static partial Regex Ending { get; }
}
