/*
 * Derives from the design which columns steadily rise or fall, and compares the list with the
 * recorded one named "ladders". Rows are sorted by id, `Numbers` turns their cells into numbers
 * under a path, and `Ladders` tries the groupings in turn until `Way` finds one direction for all
 * groups. The record holds directions and not figures, so it changes only when a ladder appears,
 * breaks, turns or needs another grouping.
 */
using System.Globalization;
using Sides = System.Collections.Generic.Dictionary<string, System.Collections.Generic.List<string>>;

namespace GameTests;

/// <summary>
/// What rises or falls from row to row in the design: prices, prizes, times and places. New figures change nothing, as long as they go on so; a row
/// that has its neighbour's does.
/// </summary>
public sealed class LadderTests
{
    /// <summary>Fewer rows rise by chance.</summary>
    const int Least = 3;

    /// <summary>What rows can belong to, beside a block of ten numbers.</summary>
    static readonly string[] _groups = ["parent_node", "track", "group", "group_id", "tier", "mountain_group"];

    /// <summary>Tables of names and pictures.</summary>
    static readonly string[] _others = ["localizations_2", "prefabs", "settings"];

    [Fact]
    public void Ladders_of_the_design_are_those_that_are_written_down() => Script.Says.AssertSame("ladders", static () =>
    {
        Sides said = [];
        foreach (IGrouping<string, Map> table in Design.Rows().GroupBy(static row => row.Table, static row => row.Row).OrderBy(static table => table.Key, StringComparer.Ordinal))
        {
            // Order by id is what "from row to row" means below; rows without a numeric id have no
            // place in it and are dropped.
            Map[] rows = [.. table.Where(static row => row.GetValueOrDefault("id") is int or long or double).OrderBy(static row => Values.Int(row["id"]))];
            if (rows.Length >= Least && !_others.Contains(table.Key) && Ladders(rows).ToList() is { Count: > 0 } ladders)
                said[table.Key] = ladders;
        }
        return said;
    });

    static IEnumerable<string> Ladders(Map[] rows)
    {
        (string Name, Func<Map, object?> Of)[] groups =
        [
            ("", static _ => null),
            .. _groups.Where(rows[0].ContainsKey).Select(static column => ($" by {column}", (Func<Map, object?>)(row => row.GetValueOrDefault(column)))),
            (" by tens", static row => Values.Int(row["id"]) / 10),
        ];
        // A row gives one number for each path. A cell [10, 20] in "prize" gives "prize" 10 and
        // "prize 2" 20, while the parts of a rule share a path, of which the first is kept.
        var cells =
            from row in rows
            from number in row.Where(static cell => cell.Key != "id").SelectMany(static cell => Numbers(cell.Key, cell.Value)).DistinctBy(static number => number.Path)
            group (Row: row, number.Number) by number.Path;
        // A path that is missing from even one row is no ladder.
        foreach (var column in cells.Where(column => column.Count() == rows.Length))
            foreach ((string name, Func<Map, object?> of) in groups)
            {
                double[][] steps = [.. column.GroupBy(number => of(number.Row), static number => number.Number)
                    .Select(static group => group.ToArray()).Where(static group => group.Length >= Least)];
                // The groups left must hold more than half of the rows: of 10 rows, 5 are too few
                // and 6 will do. This also stops an empty list, which `Way` would call rising.
                if (steps.Sum(static group => group.Length) <= rows.Length / 2 || Way(steps) is not { } way)
                    continue;
                yield return $"{column.Key} {way}{name}";
                // The whole table is tried first, then the grouping columns, then tens, so a path
                // is listed once, under the first grouping that fits.
                break;
            }
    }

    /// <summary>
    /// Strict on purpose of the comparison: 1, 2, 2 neither rises nor falls, and one such group
    /// spoils the whole column.
    /// </summary>
    static string? Way(double[][] steps) =>
        Array.TrueForAll(steps, static group => group.Zip(group.Skip(1)).All(static pair => pair.First < pair.Second)) ? "rises" :
        Array.TrueForAll(steps, static group => group.Zip(group.Skip(1)).All(static pair => pair.First > pair.Second)) ? "falls" : null;

    /// <summary>Those of a rule are what it gives or asks for.</summary>
    static IEnumerable<(string Path, double Number)> Numbers(string path, object? cell) => cell switch
    {
        int or long or float or double => [(path, Convert.ToDouble(cell, CultureInfo.InvariantCulture))],
        string text when text.StartsWith("linear/", StringComparison.Ordinal) => [(path, double.Parse(text.Split('/')[^1], CultureInfo.InvariantCulture))],
        List<object?> list => list.SelectMany((item, i) => Numbers(i == 0 ? path : $"{path} {i + 1}", item)),
        Map rule => rule.Where(static part => part.Key is "target" or "func" or "amount").SelectMany(part => Numbers(path, part.Value)),
        _ => [],
    };
}
