/*
 * Searches the source of the client and the game for names of row sets and checks that the
 * player's object or the alliance definition has each one.
 */
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;

namespace GameTests;

public partial class KnownSetsTests
{
    /// <summary>
    /// Catches only names written as literals: `getRowSet("currencies")` and `Me!["currencies"]`
    /// both give currencies, a name held in a variable gives nothing.
    /// </summary>
    [GeneratedRegex("\\b(?:getRowSet|hasRowset|Me!?|me)(?:\\(|\\[)\"(\\w+)\"")]
    private static partial Regex Asked { get; }

    [Fact]
    public void The_server_knows_every_set_of_rows_that_the_game_asks_for()
    {
        using var play = new Play();
        string code = Path.Combine(Path.GetDirectoryName(Source())!, "../../../src");
        string[] sets = [.. Directory.EnumerateFiles(Path.Combine(code, "Client"), "*.cs", SearchOption.AllDirectories)
            .Concat(Directory.EnumerateFiles(Path.Combine(code, "Game"), "*.cs", SearchOption.AllDirectories))
            .SelectMany(static file => Asked.Matches(File.ReadAllText(file))).Select(static match => match.Groups[1].Value).Distinct()];
        // Guards the next check, which would pass on an empty list if the pattern or the path
        // stopped matching.
        Assert.Contains("currencies", sets);
        Assert.DoesNotContain(sets, static set => !Game.Me!.hasRowset(set) && !VexmorAuthorityServer.Singleton.getDef("alliance").Contains(set));
    }

    static string Source([CallerFilePath] string path = "") => path;
}
