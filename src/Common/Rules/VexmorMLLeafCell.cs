/*
 * Reads, charges or pays one column of the row that who, rowSet and rowKey pick out. VexmorMLNode
 * calls it along with its other tokens: progress gives the current number, charge takes the target
 * off, and pay applies the operator. While it listens, it keeps the row objects that it subscribed
 * to, so that removal reaches the same ones even if the key would now lead elsewhere.
 */
using Map = System.Collections.Generic.Dictionary<string, object?>;

namespace Common;

/// <summary>One column of one row: a currency, a counter, an end time.</summary>
public sealed class VexmorMLLeafCell(VexmorMLNode node, Map data) : VexmorMLLeaf(node, data)
{
    IRuleRow? _watched, _watchedBaseline;

    public string rowSet => Text("rowSet");
    public string column => Text("column");
    /// <summary>
    /// A text is the key as it stands. Anything else is resolved by getSpecial, anew with each
    /// read.
    /// </summary>
    public string rowKey => (data.GetValueOrDefault("rowKey") ?? data.GetValueOrDefault("typeRow")) is var key && key is string text ? text : Values.Text(getSpecial(key));

    /// <summary>It asks for something, which a prize would give.</summary>
    public bool isPrice => Text("operator") is ">=" or ">";

    /// <summary>The row that it is about, made when it is missing.</summary>
    public IRuleRow row => who.Row(rowSet, rowKey);

    /// <summary>
    /// An owner without a team gets NoTeam, so row needs no null check.
    /// </summary>
    public override IRuleOwner who => Text("object") == "alliance" ? base.who.Team ?? NoTeam.Instance : base.who;

    public override double progress() => Amount(row);

    double Amount(IRuleRow row) => Values.TryDouble(row.Value(column), out double value) ? value : 0;

    public override void charge()
    {
        IRuleRow from = row; // its key may be drawn
        from.Set(column, Amount(from) - target());
    }

    public override void pay()
    {
        // Held once, because each read of row works out the key again, and the sum has to go back
        // to where it was read.
        IRuleRow to = row;
        double target = this.target();
        int whole = (int)target;
        switch (Text("operator"))
        {
            case ">" or ">=" or "+" or "+=": to.Set(column, Amount(to) + Given(target)); break;
            case "<" or "<=" or "-" or "-=": to.Set(column, Amount(to) - Given(target)); break;
            case "=": to.Set(column, whole); break;
            // With now at 1500 and 600 to add, an end of 1000 becomes 2100 and an end of 2000
            // becomes 2600.
            case "time_extend": Extend(World.Now); break;
            // Here the column holds a day number, so the target counts days, not seconds.
            case "day_extend": Extend(Seconds.DayAt(World.Now, Int("offset"))); break;
            case "day_extend_server": Extend(Seconds.DayAt(World.Now, World.Setting("server_offset", 0))); break;
        }

        // Adds to an end that lies ahead, or else to now.
        void Extend(int now) => to.Set(column, Math.Max(Values.IntOrZero(to.Value(column)), now) + whole);
    }

    public override bool isSimilarTo(VexmorML token) => token is VexmorMLLeafCell cell && IsSameCell(cell) &&
        data.GetValueOrDefault("operator") is string mine && cell.data.GetValueOrDefault("operator") is string theirs && mine == theirs;

    /// <summary>
    /// Compares the row objects themselves, and looks them up only when column and row set agree,
    /// since a lookup makes a missing row.
    /// </summary>
    internal bool IsSameCell(VexmorMLLeafCell other) => column == other.column && rowSet == other.rowSet && row == other.row;

    public override void merge(VexmorML with) => AddTarget((VexmorMLLeaf)with);

    protected internal override void addEventListeners()
    {
        _watched = row;
        _watched.Changed += sendProgress;
        if (!hasRelativeProgress)
            return;
        _watchedBaseline = Baseline;
        _watchedBaseline.Changed += sendProgress;
    }

    protected internal override void removeEventListeners()
    {
        if (_watched != null)
            _watched.Changed -= sendProgress;
        if (_watchedBaseline != null)
            _watchedBaseline.Changed -= sendProgress;
        _watched = _watchedBaseline = null;
    }

    public override void dispose()
    {
        base.dispose();
        removeEventListeners();
    }
}
