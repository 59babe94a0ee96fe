/*
 * Filters, orders and picks the rows of a table. The filters copy their matches into a new table
 * of the same name, but the row objects are shared: an override written later shows in both
 * tables, and a row's own next and prev still walk the table it was made for. Text clauses,
 * whereIn and whereNotIn compare the cell as stored, through StoredText, while number clauses,
 * sorting and weights read it through getInt or getFloat, which work out computed cells. No result
 * is cached here, so each call goes through the rows again.
 */
namespace Ridar;

public sealed partial class TypeTable
{
    /// <summary>One clause of a filter.</summary>
    public readonly record struct Where
    {
        public Where(string column, string oper, int value) => (_column, _oper, _value) = (column, oper, value);
        public Where(string column, string oper, float value) => (_column, _oper, _value) = (column, oper, value);
        public Where(string column, string oper, string value) => (_column, _oper, _value) = (column, oper, value);

        readonly string _column, _oper;
        /// <summary>
        /// Holds a boxed int, float or string, and that type decides how Matches reads the cell. A
        /// default Where has null here and matches no row.
        /// </summary>
        readonly object _value;

        /// <summary>
        /// A number clause sees the result of a computed cell, a string clause sees what is stored
        /// in it.
        /// </summary>
        internal bool Matches(TypeRow row) => _value switch
        {
            int number => test(row.getInt(_column), number, _oper),
            float number => test(row.getFloat(_column), number, _oper),
            string text => testString(StoredText(row, _column), text, _oper),
            _ => false,
        };
    }

    public bool containsRow(TypeRow row) => data.ContainsValue(row);

    public List<string> listString(string column)
    {
        // Rows without the column add an entry too, so the list lines up with the rows by index.
        var texts = new List<string>(count);
        foreach (TypeRow row in this)
            texts.Add(StoredText(row, column));
        return texts;
    }

    /// <summary>The largest stored value, at least -9999.</summary>
    public float max(string column)
    {
        // An empty table gives this starting value back. Computed cells are not worked out here,
        // unlike in sort.
        float most = -9999;
        foreach (TypeRow row in this)
            most = MathF.Max(most, Values.Float(row.columns.GetValueOrDefault(column)));
        return most;
    }

    /// <summary>The first row whose alternative key columns hold these keys.</summary>
    public TypeRow? alt(params object?[] keys)
    {
        // The columns are found by table name, which filtered tables keep, so this works on them
        // as well. Too few keys give null; surplus keys are ignored.
        if (!Config.VexmorTypeAlts.TryGetValue(name, out List<string>? columns) || keys.Length < columns.Count)
            return null;
        foreach (TypeRow row in this)
        {
            int i = 0;
            while (i < columns.Count && StoredText(row, columns[i]) == Values.Text(keys[i]))
                i++;
            // Reached only when no column differed. With two columns, a row that matches just the
            // first stops at 1 and is passed over.
            if (i == columns.Count)
                return row;
        }
        return null;
    }

    public TypeTable where(string column, string oper, string value) => where(new Where(column, oper, value));

    public TypeTable where(string column, string oper, int value) => where(new Where(column, oper, value));

    public TypeTable where(string column, string oper, float value) => where(new Where(column, oper, value));

    /// <summary>With an operator by its number; lists for "in" and "notin" are parted by commas.</summary>
    public TypeTable where(string column, int oper, string value) => (VexmorRowSet.Operator)oper switch
    {
        VexmorRowSet.Operator.In => whereIn(column, value.Split(',')),
        VexmorRowSet.Operator.NotIn => whereNotIn(column, value.Split(',')),
        _ => where(column, VexmorRowSet._OperatorMap[oper], value),
    };

    public TypeTable where(Where clause) => Filtered(clause.Matches);

    /// <summary>Rows that match any clause: first those of the first clause, then what the others add.</summary>
    public TypeTable whereOr(IEnumerable<Where> clauses)
    {
        // Clauses are the outer loop, which sets the order. If the first clause matches rows 5 and
        // 7 and the second 2 and 5, the result is 5, 7, 2.
        Dictionary<string, TypeRow> found = [];
        foreach (Where clause in clauses)
            foreach ((string key, TypeRow row) in data)
                if (!found.ContainsKey(key) && clause.Matches(row))
                    found[key] = row;
        return new(name, found);
    }

    public TypeTable whereIn<T>(string column, IEnumerable<T> values)
    {
        // Built once, before the rows are tested. Both sides become text, so the number 5 and the
        // string "5" are the same value here.
        HashSet<string> texts = Texts(values);
        return Filtered(row => texts.Contains(StoredText(row, column)));
    }

    /// <summary>As <see cref="whereIn"/>, with computed cells worked out.</summary>
    public TypeTable whereInValue(string column, IEnumerable<string> values)
    {
        HashSet<string> texts = Texts(values);
        return Filtered(row => texts.Contains(Values.Text(row.getRaw(column))));
    }

    /// <summary>
    /// A row without the column is tested by the text of null, so it stays unless that text is
    /// listed.
    /// </summary>
    public TypeTable whereNotIn(string column, IEnumerable<string> values)
    {
        HashSet<string> texts = Texts(values);
        return Filtered(row => !texts.Contains(StoredText(row, column)));
    }

    /// <summary>All rows by the number in a column; rows with equal numbers keep their order.</summary>
    public List<TypeRow> sort(string column, bool desc)
    {
        // Each cell is read once and kept beside its row, so computed cells are not worked out
        // again during sorting. OrderBy and OrderByDescending are stable, which List.Sort is not.
        List<(float Value, TypeRow Row)> keyed = new(count);
        foreach (TypeRow row in this)
            keyed.Add((row.getFloat(column), row));
        return [.. (desc ? keyed.OrderByDescending(k => k.Value) : keyed.OrderBy(k => k.Value)).Select(k => k.Row)];
    }

    /// <summary>The row after this one in the order of a column, the first after the last.</summary>
    public TypeRow? next(TypeRow current, string sort) => Neighbour(current, sort, 1);

    public TypeRow? prev(TypeRow current, string sort) => Neighbour(current, sort, -1);

    TypeRow? Neighbour(TypeRow current, string column, int step)
    {
        List<TypeRow> sorted = sort(column, false);
        if (sorted.Count == 0)
            return null;
        // Gives -1 when the row is not in this table, for example after a filter dropped it; the
        // first row in the order is then the answer, whatever the step.
        int at = sorted.IndexOf(current);
        // Adding the count keeps the index from going negative: with 3 rows, stepping back from 0
        // gives (0 - 1 + 3) % 3 = 2, the last.
        return at < 0 ? sorted[0] : sorted[(at + step + sorted.Count) % sorted.Count];
    }

    public TypeRow? random() => count == 0 ? null : data.Values.ElementAt(Rng.Int(0, count));

    /// <summary>A row picked by the weights in a column; null when there is no weight at all.</summary>
    public TypeRow? weightedRandom(string column)
    {
        int sum = 0;
        foreach (TypeRow row in this)
            sum += row.getInt(column);
        // Weights 2, 0 and 3 add up to 5. A draw of 1 or 2 takes the first row, 3 to 5 the third.
        // A row of weight 0 lowers nothing and so is not picked; when all are 0, the 1 stays and
        // the loop runs out.
        int left = sum > 0 ? Rng.Int(1, sum + 1) : 1;
        foreach (TypeRow row in this)
            if ((left -= row.getInt(column)) < 1)
                return row;
        return null;
    }

    public static bool test(float value, float operand, string oper) => Comparison.Test((double)value, oper, operand);

    /// <summary>
    /// An int widens to double without loss, whereas a float would blur numbers above 16777216.
    /// </summary>
    public static bool test(int value, int operand, string oper) => Comparison.Test((double)value, oper, operand);

    /// <summary>Texts that are numbers compare as numbers where the operator asks for an order.</summary>
    public static bool testString(string value, string operand, string oper) => oper switch
    {
        "=" => value == operand,
        ">" or ">=" or "<" or "<=" => Values.TryDouble(value, out double a) && Values.TryDouble(operand, out double b)
            ? test(a.CompareTo(b), 0, oper)
            : test(string.CompareOrdinal(value, operand), 0, oper),
        _ => value != operand,
    };

    /// <summary>
    /// Goes through data in order, so matches keep their relative places. The new table has its own
    /// dictionary: rows appended to the source later do not appear in it.
    /// </summary>
    TypeTable Filtered(Func<TypeRow, bool> keep)
    {
        Dictionary<string, TypeRow> found = [];
        foreach ((string key, TypeRow row) in data)
            if (keep(row))
                found[key] = row;
        return new(name, found);
    }

    /// <summary>
    /// Overrides are included, since columns prefers them, but ValueLookup is not applied. A
    /// missing column gives the text of null.
    /// </summary>
    static string StoredText(TypeRow row, string column) => Values.Text(row.columns.GetValueOrDefault(column));

    static HashSet<string> Texts<T>(IEnumerable<T> values)
    {
        HashSet<string> texts = [];
        foreach (T value in values)
            texts.Add(Values.Text(value));
        return texts;
    }
}
