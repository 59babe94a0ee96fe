using Map = System.Collections.Generic.Dictionary<string, object?>;

namespace Common;

/// <summary>
/// A rule: a requirement, a cost, a payout or a progress, written in data as a list of tokens. It tells whether it is met,
/// how far it is and how far it should be, and it can be charged and paid. Nothing is kept between questions, so the answers
/// always fit the rows as they are; whoever wants to hear of changes calls <see cref="activateEvents"/>, and later
/// <see cref="dispose"/>.
/// </summary>
public abstract partial class VexmorML
{
    public enum Rounding { None = 0, Near = 1, Floor = 2, Ceil = 3 }

    /// <summary>Whether a text is a rule that says anything.</summary>
    public static bool HasVexmorMLContent(string? text) => text is not (null or "" or "[]" or "0");

    /// <summary>The text that the rule was read from.</summary>
    public string ml { get; protected init; } = "";

    public abstract IRuleWorld World { get; }

    /// <summary>Whose rows are meant.</summary>
    public abstract IRuleOwner who { get; }

    /// <summary>The level at which curves are read.</summary>
    public abstract float funcLevel { get; }
    public abstract IReadOnlyList<object?> vars { get; }

    /// <summary>The tokens that count now; a token may have a requirement of its own.</summary>
    public virtual IReadOnlyList<VexmorML> tokens => [];

    /// <summary>Whether displays show anything of it.</summary>
    public virtual bool hasDisplay => true;

    /// <summary>The requirement is met, or the cost can be paid.</summary>
    public abstract bool canAfford();
    public abstract double progress();
    public abstract double target();

    /// <summary>Where the counting began, for goals like "ten more than now".</summary>
    public abstract double relativeOffset();

    /// <summary>Takes the cost off the rows.</summary>
    public virtual void charge() { }

    /// <summary>Adds the payout to the rows.</summary>
    public virtual void pay() { }

    /// <summary>Takes another rule's tokens in, adding up those that are about the same.</summary>
    public virtual void merge(VexmorML with) { }
    public virtual bool isSimilarTo(VexmorML token) => false;
    public virtual void multiplyBy(float factor) { }
    public virtual void setRounding(Rounding rounding) { }

    /// <summary>The tokens as plain data.</summary>
    public abstract object asArray();

    /// <summary>Progress and target as a player counts them, from where the goal began.</summary>
    public double progressHuman() => progress() - relativeOffset();

    public double targetHuman() => target() - relativeOffset();

    public float progressPercent => target() is var t && t == 0 ? progress() > 0 ? 1 : 0 : Math.Clamp((float)(progress() / t), 0, 1);

    public float progressPercentHuman() => targetHuman() is var t && t == 0 ? 1 : (float)(progressHuman() / t);

    /// <summary>Whether paying the other rule would meet this one. Only for the same single cell it can be told that it would not.</summary>
    public bool wouldBeResolvedBy(VexmorML other) => canAfford() ||
        tokens is not [VexmorMLLeafCell mine] || other.tokens is not [VexmorMLLeafCell theirs] || !mine.IsSameCell(theirs) || progress() + other.target() >= target();

    /// <summary>Shows (1) or hides (0) the cells that displays leave out.</summary>
    public void setDisplayFlags(int set)
    {
        foreach (VexmorML token in tokens)
            if (token is VexmorMLLeafCell { hasDisplay: false } cell)
                cell.data["display"] = set;
    }

    /// <summary>
    /// A target, a filter's value or a row's key: a number, text, or one of the special values that are worked out when they
    /// are read.
    /// </summary>
    public object? getSpecial(object? value)
    {
        value = ComputedCells.Lookup(value, World);
        switch (value)
        {
            case double:
            case System.Collections.IList:
                return value;
            case string text:
                if (Values.TryDouble(text, out double number))
                    return number;
                return text.Contains('{') && Json.Parse(text) is { } parsed ? getSpecial(parsed) : text;
            case Map special:
                return Special(special);
            default:
                return Values.Double(value);
        }
    }

    object Special(Map special)
    {
        object? Get(string key) => ComputedCells.Lookup(special.GetValueOrDefault(key), World);
        switch (Values.Text(special.GetValueOrDefault("type")))
        {
            case "var":
                return Values.Double(vars.ElementAtOrDefault(Values.IntOrZero(Get("index"))) ?? 0);
            case "weightedRandom":
                return WeightedRandom(Values.Text(Get("table")), Values.Text(Get("column")), Get("where") as List<object?> ?? []);
            case "func" or "function":
                return Functions.run(Values.Text(Get("func")), funcLevel, World.Random);
            case "mlProgress":
                return Math.Max(1, Math.Round(ComputedCells.ProgressOf(special, World), MidpointRounding.ToEven));
            case "time":
                return (double)World.Now + Values.IntOrZero(Get("offset"));
            case "day":
                return (double)((World.Now - Values.IntOrZero(Get("time_offset"))) / Seconds.Day + Values.IntOrZero(Get("offset")));
            case "lookup":
                string column = Values.Text(Get("lookupColumn")), sought = Values.Text(Get("value"));
                foreach (IRuleRow row in who.Rows(Values.Text(Get("rowSet")))?.All ?? [])
                    if (Values.Text(row.Value(column)) == sought)
                        return Values.Text(row.Value(Values.Text(Get("returnColumn"))));
                return 0;
            default:
                return 0;
        }
    }

    int WeightedRandom(string table, string column, List<object?> filters)
    {
        List<IDesignRow> rows = [.. World.Table(table) ?? []];
        foreach (object? filter in filters)
            if (filter is List<object?> { Count: 3 } clause)
            {
                string wanted = Values.Text(getSpecial(clause[2]));
                rows.RemoveAll(row => (Values.Text(row.Value(Values.Text(clause[0]))) == wanted) != (Values.Text(clause[1]) == "="));
            }
        int left = World.Random(1, Math.Max(1, rows.Sum(row => Values.IntOrZero(row.Value(column)))) + 1);
        foreach (IDesignRow row in rows)
            if ((left -= Values.IntOrZero(row.Value(column))) < 1)
                return row.Id;
        return 0;
    }
}
