using System.Text.RegularExpressions;

namespace GameTests;

/// <summary>
/// Most columns of numbers rise from row to row, such as what steps ask for and pay, or stand in groups. Whoever gives a row the number of its
/// neighbour, or one with a digit less, breaks that.
/// </summary>
public sealed partial class OrderTests
{
    const int FewestSteps = 3;

    [Fact]
    public void Rows_rise_and_fall_as_is_written_down() => Script.Says.AssertSame("order", static () => Design.Tables()
        .Select(static table => (table.Name, Columns: Columns(table.Rows).ToList())).Where(static table => table.Columns.Count > 0)
        .ToDictionary(static table => table.Name, static table => table.Columns));

    static IEnumerable<string> Columns(IEnumerable<Map> rows)
    {
        foreach (IGrouping<string, double> column in rows.SelectMany(Numbers).GroupBy(static cell => cell.Column, static cell => cell.Number))
        {
            int[] steps = [.. column.Zip(column.Skip(1), static (one, next) => next.CompareTo(one))];
            int up = steps.Count(static step => step > 0), down = steps.Count(static step => step < 0);
            if (up + down >= FewestSteps && Math.Min(up, down) * 4 <= up + down) // others have no order
                yield return $"{column.Key}: {up} up, {down} down";
        }
    }

    /// <summary>Those of a row, and what its rules ask for and give.</summary>
    static IEnumerable<(string Column, double Number)> Numbers(Map row)
    {
        foreach ((string column, object? cell) in row)
            if (column != "id" && Number(cell) is { } number)
                yield return (column, number);
            else if (cell is List<object?> rule)
                foreach (Map token in rule.OfType<Map>())
                    if (Number(token.GetValueOrDefault("target")) is { } target)
                        yield return ($"{column} {token.GetValueOrDefault("rowSet")} {token.GetValueOrDefault("rowKey")}".TrimEnd(), target);
    }

    /// <summary>Of "linear/0/60" it is the last one.</summary>
    static double? Number(object? cell) => cell switch
    {
        int or long or double => Convert.ToDouble(cell),
        Map rule when rule.GetValueOrDefault("func") is string text && Last().Match(text) is { Success: true } last => Values.Double(last.Value),
        _ => null,
    };

    [GeneratedRegex(@"[\d.]+$")]
    private static partial Regex Last();
}
