/*
 * Turns the design tables into sentences about their columns and has the script compare them with
 * what is written down. Each row is flattened into named texts, gathered by column and row index.
 * A column is then told as constant, as different in each row, or as ordered. For an order,
 * another column is tried over the whole table, then within groups of rows, and last come the
 * column's own rises and falls.
 */
using System.Globalization;
using System.Text.RegularExpressions;

using Column = System.Collections.Generic.SortedDictionary<int, string>;

namespace GameTests;

/// <summary>
/// What the rows of a table have in common: the dearer one gives more, each has a picture of its own. Whoever gives a row what belongs to its
/// neighbour breaks that, long before somebody plays as far.
/// </summary>
public partial class TableTests
{
    /// <summary>Rows from which something in common is no chance, and how many may have what another has where the rest differs.</summary>
    const int Fewest = 3, OneIn = 2;

    const int Longest = 40;

    /// <summary>Rows that belong together have ten numbers for themselves in some tables.</summary>
    const string Ten = "ten";

    [Fact]
    public void The_rows_of_a_table_have_in_common_what_is_written_down() => Script.Says.AssertSame("tables", static () => Design.Tables()
        .Where(static table => !table.Name.EndsWith("localizations_2")).Select(static table => (table.Name, Rows: table.Rows.Select(WithTen).ToArray()))
        .Where(static table => table.Rows.Length >= Fewest).ToDictionary(static table => table.Name, static table => InCommon(table.Rows)));

    /// <summary>
    /// Whole division: ids 20 to 29 share 2.
    /// </summary>
    static Map WithTen(Map row) => new(row) { [Ten] = Values.IntOrZero(row.GetValueOrDefault("id")) / 10 };

    static List<string> InCommon(Map[] rows)
    {
        // Each column holds its values by row index, so a row that lacks it leaves a gap, and
        // Steps still goes down the table in order.
        OrderedDictionary<string, Column> columns = [];
        foreach ((int row, Map cells) in rows.Index())
            foreach ((string column, string value) in cells.SelectMany(static cell => Cells(cell.Value, cell.Key).Append((cell.Key, Text(cell.Value)))))
            {
                if (!columns.TryGetValue(column, out Column? values))
                    columns[column] = values = [];
                // The first value of a row stays: a plain cell comes twice under one name, and
                // maps in one list can share names too.
                values.TryAdd(row, value);
            }
        return
        [
            .. columns.Where(static column => column.Key is not ("id" or Ten) && column.Value.Count >= Fewest)
                .SelectMany(column => InCommon(column.Key, column.Value, columns)),
        ];
    }

    static string Text(object? value) => value as string ?? Json.Write(value);

    static IEnumerable<string> InCommon(string name, Column column, OrderedDictionary<string, Column> all)
    {
        string[] different = [.. column.Values.Distinct()];
        int repeated = column.Count - different.Length;
        if (different.Length == 1)
        {
            // A constant is told from five rows on, not from three.
            if (column.Count > Fewest + 1 && different[0].Length <= Longest)
                yield return $"{name} is always {different[0]}";
            yield break;
        }
        // With 7 rows and 4 different values 3 are repeated, and 7 / 2 gives 3, so it is still
        // told, with "but 3".
        if (repeated <= column.Count / OneIn)
            yield return $"{name} is another in each row{(repeated > 0 ? $" but {repeated}" : "")}";
        if (Array.TrueForAll(different, static value => Number(value) != null) && (Order(name, column, all) ?? Steps(column)) is { } order)
            yield return $"{name} {order}";
    }

    /// <summary>Null when it has no order of its own either.</summary>
    static string? Steps(Column column)
    {
        int[] steps = [.. column.Values.Zip(column.Values.Skip(1), static (one, next) => Number(next)!.Value.CompareTo(Number(one)!.Value))];
        int up = steps.Count(static step => step > 0), down = steps.Count(static step => step < 0);
        // Six rises and three falls are told, five and three aren't; equal neighbours count for
        // neither.
        return Math.Min(up, down) * OneIn <= Math.Max(up, down) ? $"rises {up} times and falls {down}" : null;
    }

    /// <summary>By which other column it grows or falls, at best over the whole table.</summary>
    static string? Order(string name, Column column, OrderedDictionary<string, Column> all)
    {
        KeyValuePair<string, Column>[] others = [.. all.Where(other => other.Key != name)];
        KeyValuePair<string, Column>[] orders = [.. others.Where(static other => other.Value.Values.All(static value => Number(value) != null))];
        (string Text, bool IsStrict)? whole = Best(from order in orders select (order.Key, Trend(column, order.Value, column.Keys)));
        // Only a strict order ends the search; one with equal steps may yet give way to an order
        // within groups.
        if (whole?.IsStrict == true)
            return whole?.Text;
        // Rows with the same value in one column form a group, with at most half as many groups as
        // rows: four for eight. A direction has to hold in all groups, and their steps are added
        // up.
        var parts = from part in others
            let groups = part.Value.Where(cell => column.ContainsKey(cell.Key)).GroupBy(static cell => cell.Value, static cell => cell.Key).ToArray()
            where groups.Length > 1 && groups.Length <= column.Count / 2
            from order in orders
            where order.Key != part.Key
            select ($"{order.Key} in each {part.Key}", groups.Select(rows => Trend(column, order.Value, rows)).Aggregate(Both));
        return (Best(parts) ?? whole)?.Text;
    }

    /// <summary>
    /// Needs a direction and at least two steps, so a pairing with nothing to compare drops out.
    /// Strict ones win, then those with more steps, and the earlier one on a tie.
    /// </summary>
    static (string Text, bool IsStrict)? Best(IEnumerable<(string By, (Way Ways, int Steps) Trend)> orders)
    {
        (string by, (Way ways, int steps)) = orders.Where(static order => (order.Trend.Ways & ~Way.Other) != 0 && order.Trend.Steps >= Fewest - 1)
            .OrderByDescending(static order => order.Trend.Ways.HasFlag(Way.Other)).ThenByDescending(static order => order.Trend.Steps).FirstOrDefault();
        string how = ways switch
        {
            Way.Up | Way.Other => "grows",
            Way.Down | Way.Other => "falls",
            Way.Down => "never grows",
            _ => "never falls",
        };
        return ways == 0 ? null : ($"{how} with {by}", ways.HasFlag(Way.Other));
    }

    /// <summary>What holds from each step to the next: not down, not up, never the same.</summary>
    [Flags]
    enum Way { Up = 1, Down = 2, Other = 4, Any = 7 }

    static (Way Ways, int Steps) Both((Way Ways, int Steps) one, (Way Ways, int Steps) other) => (one.Ways & other.Ways, one.Steps + other.Steps);

    /// <summary>
    /// The rows must be in the column, and both columns must hold numbers. Rows with the same order
    /// value make one range: order 1, 1, 2 with values 5, 7, 7 gives 5 to 7 and 7 to 7, which never
    /// falls but doesn't grow.
    /// </summary>
    static (Way Ways, int Steps) Trend(Column column, Column order, IEnumerable<int> rows)
    {
        (double Least, double Most)[] steps = [.. rows.Where(order.ContainsKey).GroupBy(row => Number(order[row])!.Value, row => Number(column[row])!.Value)
            .OrderBy(static step => step.Key).Select(static step => (step.Min(), step.Max()))];
        return steps.Zip(steps.Skip(1), static (one, next) => (
            (one.Most <= next.Least ? Way.Up : 0) | (one.Least >= next.Most ? Way.Down : 0) |
                (one.Most < next.Least || one.Least > next.Most ? Way.Other : 0), 1))
            .Aggregate((Way.Any, 0), Both);
    }

    static IEnumerable<(string Column, string Value)> Cells(object? value, string column)
    {
        switch (value)
        {
            case Map map:
                // A reference becomes part of the name: in column price, rowSet coins with rowKey
                // gold and an amount gives "price coins gold amount".
                string about = map.TryGetValue("rowSet", out object? set) ? $" {set} {map.GetValueOrDefault("rowKey")}".TrimEnd() : "";
                return map.Where(static cell => cell.Key is not ("rowSet" or "rowKey" or "type" or "column"))
                    .SelectMany(cell => Cells(cell.Value, $"{column}{about} {cell.Key}"));
            // Lists without maps, empty ones too, stay one text.
            case List<object?> list when list.Exists(static one => one is Map):
                return list.SelectMany(one => Cells(one, column));
            default:
                return [(column, Text(value))];
        }
    }

    /// <summary>Of a price or of what grows with the player, such as "linear/0/14".</summary>
    static double? Number(string value) =>
        LastNumber().Match(value) is { Success: true } number ? double.Parse(number.Value, CultureInfo.InvariantCulture) : null;

    /// <summary>
    /// Takes 14 from "linear/0/14" and from "14"; in front of the number only a lower-case word and
    /// further numbers may stand, parted by slashes.
    /// </summary>
    [GeneratedRegex(@"(?<=^|^[a-z]+(/-?[\d.]+)*/)-?\d+(\.\d+)?$")]
    private static partial Regex LastNumber();
}
