/*
 * Lets the game's own rows, row sets and objects serve as the design rows, player rows and owners
 * that rules work on. The interface members are explicit and forward to the indexers and lookups
 * these classes already have. Cells can also be read as a rule or run as a curve.
 */
namespace Ridar;

public sealed partial class TypeRow : IDesignRow
{
    int IDesignRow.Id => id;

    /// <summary>
    /// Strings go through TextOf first; numbers, null and other values are handed on raw.
    /// </summary>
    object? IDesignRow.Value(string column) => getRaw(column) is var value && value is string ? TextOf(value) : value;

    /// <summary>The cell as a rule, for the signed-in player unless somebody else is named.</summary>
    public VexmorMLNode getVXM(string column, float level = 1, VexmorObject? who = null) => VexmorML.Make(getString(column), level, who ?? Game.PreferredMe);

    /// <summary>The cell as a curve, at a level.</summary>
    public double runFunction(string column, int level) => Functions.run(getString(column), level, RuleWorld.Instance.Random);

    public double runFunctionFloat(string column, float level) => Functions.run(getString(column), level, RuleWorld.Instance.Random);
}

public sealed partial class VexmorRow : IRuleRow
{
    /// <summary>The column as a rule.</summary>
    public VexmorMLNode getVXM(string column, float level = 1, VexmorObject? who = null) => VexmorML.Make(getString(column), level, who);

    event Action? watchers;

    event Action? IRuleRow.Changed { add => watchers += value; remove => watchers -= value; }

    object IRuleRow.Value(string column) => this[column];

    void IRuleRow.Set(string column, object value) => this[column] = value;
}

public sealed partial class VexmorRowSet : IRuleRows
{
    event Action? watchers;

    event Action? IRuleRows.Changed { add => watchers += value; remove => watchers -= value; }

    IEnumerable<IRuleRow> IRuleRows.All
    {
        get
        {
            // Rows that hold nothing beyond their key columns are left out: with 2 keys, a row of
            // 2 values is skipped and one of 3 is kept.
            int keys = vexmorObject.authority.getKeys(vexmorObject.type, name).Count;
            return _rows.Values.Where(row => row.nativeData.Count > keys);
        }
    }
}

public partial class VexmorObject : IRuleOwner
{
    IRuleRow IRuleOwner.Row(string rowSet, string key) => getRowSet(rowSet).getOrCreate(key);

    IRuleRows? IRuleOwner.Rows(string rowSet) => this[rowSet];

    /// <summary>
    /// Null for an object that isn't a User, as for a user without an alliance.
    /// </summary>
    IRuleOwner? IRuleOwner.Team => (this as User)?.alliance;
}
