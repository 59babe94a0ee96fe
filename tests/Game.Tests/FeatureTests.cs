/*
 * Checks the code base itself: that features don't refer to each other in a circle, and that no
 * line is longer than .editorconfig allows. The first test reads the links between features from
 * an assembly and searches a way back for each of them. The second finds the source tree from the
 * path of its own source, so it needs that tree on the machine where it runs.
 */
using System.Reflection;
using System.Runtime.CompilerServices;
using GameServer;

namespace GameTests;

public sealed class FeatureTests
{
    static readonly Assembly _game = typeof(AllFeatures).Assembly, _server = typeof(World).Assembly;

    /// <summary>
    /// The names of the game's features, which also filter the server's links. It has to stay below
    /// _game, because static fields are set in the order they are written.
    /// </summary>
    static readonly HashSet<string> _words = [.. References.Of(_game, "src/Game").Links.Keys.SelectMany(static link => new[] { link.From, link.To })];

    /// <summary>Who reaches another one, however many steps away, isn't reached by that one. What stands under all features is no part of this.</summary>
    [Theory]
    [InlineData("src/Game")]
    [InlineData("src/Server")]
    public void References_between_features_form_no_circle(string project)
    {
        References all = References.Of(project == "src/Game" ? _game : _server, project);
        var links = all.Links.Where(static link => _words.Contains(link.Key.From) && _words.Contains(link.Key.To)).ToDictionary();
        // If no link was found, the loop would have nothing to do and the test would pass without
        // a check.
        Assert.NotEmpty(links);
        foreach ((string from, string to) in links.Keys.OrderBy(link => links[link].Count)) // the thinnest link is likely the newest
            if (Way(to, from) is { } back)
                Assert.Fail($"{string.Join(" → ", [from, .. back])} is a circle. " +
                    "Let the lower feature offer a place to join (see src/Game/README.md) in place of one of these references:\n" +
                    string.Join('\n', back.Prepend(from).Zip(back, (one, next) => $"  {one} → {next}: {string.Join(", ", links[(one, next)].Take(5))}")));

        // Searches in breadth, so the way it returns is a shortest one, with both ends in it. With
        // A → B, B → C and C → A, the way from B to A is B, C, A.
        List<string>? Way(string start, string end)
        {
            // Maps each name to the one it was reached from. It also marks what was seen, so the
            // search ends even among circles.
            Dictionary<string, string> before = new() { [start] = start };
            Queue<string> open = new([start]);
            while (open.TryDequeue(out string? here) && here != end)
                foreach ((string _, string next) in links.Keys.Where(link => link.From == here && !before.ContainsKey(link.To)))
                {
                    before[next] = here;
                    open.Enqueue(next);
                }
            if (!before.ContainsKey(end))
                return null;
            List<string> way = [end];
            // Goes back from the end to the start, putting each step in front, so the list reads
            // forward.
            while (way[0] != start)
                way.Insert(0, before[way[0]]);
            return way;
        }
    }

    [Fact]
    public void No_line_of_code_is_longer_than_editors_are_told()
    {
        // Two folders above the one with this source. Paths with an obj folder in them are left
        // out, since their code is generated by the build.
        string house = Path.GetFullPath("../..", Path.GetDirectoryName(Here())!), output = $"{Path.DirectorySeparatorChar}obj{Path.DirectorySeparatorChar}";
        // Single throws if the setting is missing or there twice, so the test can't pass without a
        // limit.
        int most = int.Parse(File.ReadLines(Path.Combine(house, ".editorconfig")).Single(static line => line.StartsWith("max_line_length")).Split('=')[1]);
        Assert.Empty(
            from file in Directory.EnumerateFiles(house, "*.cs", SearchOption.AllDirectories)
            where !file.Contains(output)
            from line in File.ReadLines(file).Index()
            where line.Item.Length > most
            select $"{Path.GetRelativePath(house, file)}:{line.Index + 1}: {line.Item.Length}");

        // The compiler fills in the path of the calling source when the argument is left out.
        static string Here([CallerFilePath] string file = "") => file;
    }
}
