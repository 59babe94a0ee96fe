namespace Ridar;

public sealed partial class VexmorRowSet
{
    public enum Operator { Equals = 0, NotEquals = 1, GreaterThan = 2, LessThan = 3, GreaterThanOrEquals = 4, LessThanOrEquals = 5, In = 6, NotIn = 7 }

    /// <summary>The operators as data writes them, at the places of their values.</summary>
    public static readonly string[] _OperatorMap = Comparison.Operators;

    public VexmorRow? first => _rows.Count == 0 ? null : _rows.GetAt(0).Value;

    public List<VexmorRow> toList() => [.. _rows.Values];

    /// <summary>A set of the matching rows, shared with this one.</summary>
    public VexmorRowSet where(string column, string oper, object? value)
    {
        OrderedDictionary<string, VexmorRow> found = [];
        bool exact = Exact;
        foreach ((string key, VexmorRow row) in _rows)
            if (Comparison.Test(row[column], oper, value, exact))
                found[key] = row;
        return new(vexmorObject, name, found);
    }

    public VexmorRowSet where(string column, Operator oper, object? value) => where(column, _OperatorMap[(int)oper], value);

    public static bool test(object? value, string oper, object? operand) => Comparison.Test(value, oper, operand, Exact);

    static bool Exact => Helpers.settingBool("toDouble_switch", false);

    public static bool test(object? value, Operator oper, object? operand) => test(value, _OperatorMap[(int)oper], operand);

    /// <summary>All rows by the number in a column; what is no number counts as 0.</summary>
    public List<VexmorRow> sort(string column, bool desc) =>
        Sorted(row => Values.TryDouble(row.getString(column), out double number) ? number : 0, desc);

    public List<VexmorRow> sort<T>(string column, bool desc) where T : IComparable<T> =>
        Sorted(row => VexmorRow.To<T>(row[column]), desc);

    List<VexmorRow> Sorted<TKey>(Func<VexmorRow, TKey> key, bool desc) =>
        [.. desc ? _rows.Values.OrderByDescending(key) : _rows.Values.OrderBy(key)];

    /// <summary>How many different values a column has; the number 1 and the text "1" are two.</summary>
    public int distinct(string column) => _rows.Values.Select(row => row[column]).Distinct().Count();

    /// <summary>The largest value, at least 0.</summary>
    public float max(string column)
    {
        float most = 0;
        foreach (VexmorRow row in this)
            most = MathF.Max(most, Values.Float(row[column]));
        return most;
    }

    public float sum(string column)
    {
        float sum = 0;
        foreach (VexmorRow row in this)
            sum += row.getFloat(column);
        return sum;
    }

    /// <summary>Each value of a column with the number of rows that hold it.</summary>
    public Dictionary<double, double> frequency(string column)
    {
        Dictionary<double, double> counts = [];
        foreach (VexmorRow row in this)
            counts[row.getDouble(column)] = counts.GetValueOrDefault(row.getDouble(column)) + 1;
        return counts;
    }

    /// <summary>The value that weighs most when multiplied by how often it occurs; the smaller one of equals.</summary>
    public double yam(string column)
    {
        (double Value, double Weight)? best = null;
        foreach ((double value, double count) in frequency(column))
            if (best is not { } b || value * count > b.Weight || value * count == b.Weight && value < b.Value)
                best = (value, value * count);
        return best?.Value ?? 0;
    }

    /// <summary>The rows' own values of a column, which every row must hold.</summary>
    public List<object?> list(string columnName) => [.. _rows.Values.Select(row => row.nativeData[columnName])];

    /// <summary>One T for each row, made with the row.</summary>
    public List<T> wrap<T>() => [.. _rows.Values.Select(row => (T)Activator.CreateInstance(typeof(T), row)!)];

    public VexmorRow next(VexmorRow current, string sort)
    {
        List<VexmorRow> sorted = this.sort(sort, false);
        return sorted[(sorted.IndexOf(current) + 1) % sorted.Count];
    }

    public VexmorRow prev(VexmorRow current, string sort)
    {
        List<VexmorRow> sorted = this.sort(sort, false);
        int at = sorted.IndexOf(current);
        return at < 0
            ? throw new ArgumentException($"The row is not in the row set '{name}'.")
            : sorted[(at - 1 + sorted.Count) % sorted.Count];
    }

    /// <summary>The row that many places away in stored order, going round.</summary>
    internal VexmorRow? Neighbour(VexmorRow row, int step)
    {
        if (_rows.Count == 0)
            return null;
        int at = row.isStored ? _rows.IndexOf(row.storedKey!) : step > 0 ? -1 : 0;
        return _rows.GetAt((at + step + _rows.Count) % _rows.Count).Value;
    }
}
