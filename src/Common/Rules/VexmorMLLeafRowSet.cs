/*
 * Turns the rows of a set into the one number that progress returns. Source supplies the rows,
 * getRows narrows them by the token's clauses, and progress works out the test on what is left.
 * VexmorMLLeafRows replaces Source and the listeners and keeps the rest. Listening is to the set
 * as a whole, and dispose ends it too.
 */
using Map = System.Collections.Generic.Dictionary<string, object?>;

namespace Common;

/// <summary>Something about a whole row set: how many rows there are, the sum of a column, and so on.</summary>
public class VexmorMLLeafRowSet(VexmorMLNode node, Map data) : VexmorMLLeaf(node, data)
{
    IRuleRows? _watched;

    public string rowSet => Text("rowSet");

    /// <summary>The rows that count, after the token's filters.</summary>
    public IEnumerable<IRuleRow> getRows()
    {
        IEnumerable<IRuleRow> rows = Source();
        bool exact = World.Setting("toDouble_switch", 0) > 0;
        // Each clause narrows what the ones before it left, so a row has to pass them all. Without
        // a list nothing is filtered.
        foreach (object? clause in data.GetValueOrDefault("where") as List<object?> ?? [])
            if (clause is Map filter)
            {
                string column = Values.Text(filter.GetValueOrDefault("column")), oper = Values.Text(filter.GetValueOrDefault("operator"));
                object? value = getSpecial(filter.GetValueOrDefault("value"));
                rows = rows.Where(row => Comparison.Test(row.Value(column), oper, value, exact));
            }
        return rows;
    }

    protected virtual IEnumerable<IRuleRow> Source() => who.Rows(rowSet)?.All ?? [];

    public override double progress()
    {
        string column = Text("column");
        double Number(IRuleRow row) => Values.TryDouble(row.Value(column), out double number) ? number : 0;
        // Without rows each test gives 0, and max doesn't go below 0. max_value_distinct_sum gives
        // the value whose rows add up to the most, the smaller one on a tie: 5, 5 and 8 give 5,
        // because 10 beats 8.
        return Text("test") switch
        {
            "count" => getRows().Count(),
            "sum" => getRows().Sum(Number),
            "max" => getRows().Select(Number).Append(0).Max(),
            "distinct" => getRows().Select(row => Values.Text(row.Value(column))).Distinct().Count(),
            "max_value_distinct_sum" => getRows().GroupBy(Number).OrderByDescending(same => same.Key * same.Count()).ThenBy(same => same.Key).FirstOrDefault()?.Key ?? 0,
            _ => 0,
        };
    }

    protected internal override void addEventListeners()
    {
        _watched = who.Rows(rowSet);
        if (_watched != null)
            _watched.Changed += sendProgress;
    }

    protected internal override void removeEventListeners()
    {
        if (_watched != null)
            _watched.Changed -= sendProgress;
        _watched = null;
    }

    public override void dispose()
    {
        base.dispose();
        removeEventListeners();
    }
}
