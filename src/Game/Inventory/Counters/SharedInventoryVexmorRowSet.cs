/*
 * Follows one row set of the player's and shows the sum of one column. initialize fetches the set,
 * registers the counted name and shows the first value; later changes only mark the counter dirty,
 * and handleDirtyUpdate of the base class counts to the new sum.
 */
namespace Ridar;

/// <summary>Counts a whole row set of the player's: the sum of one column.</summary>
public class SharedInventoryVexmorRowSet : SharedInventory
{
    [Field] protected string _observedRowSetName = "", _observedColumnName = "amount";

    public VexmorRowSet? observedRowSet { get; private set; }

    public override void initialize()
    {
        // Without a player it returns before anything is set, so a later call can still succeed.
        if (hasBeenInitialized || Game.Me is not { } me)
            return;
        observedRowSet = me.getRowSet(_observedRowSetName);
        Counts(CountedName);
        base.initialize();
        updateDisplayValue();
    }

    /// <summary>
    /// A subclass that counts only part of a set overrides this, so that its receiver gets a name
    /// of its own.
    /// </summary>
    protected virtual string CountedName => _observedRowSetName;

    public override long getCurrentValue() => (long)Math.Round(observedRowSet?.sum(_observedColumnName) ?? 0);

    public override bool checkML(VexmorML ml, out long tokenValue)
    {
        tokenValue = 0;
        bool found = false;
        // Cells count whatever their row: two of 5 and 10 give 15. A token worth 0 still makes the
        // answer true.
        foreach (VexmorML token in Tokens(ml))
            if (token is VexmorMLLeafCell cell && cell.rowSet == _observedRowSetName || token is VexmorMLLeafRowSet set && set.rowSet == _observedRowSetName)
            {
                tokenValue += (long)Math.Round(token.target());
                found = true;
            }
        return found;
    }

    protected override void addListeners() => observedRowSet!.OnFrameAfterChange += setDirtyData;

    protected override void removeListeners() => observedRowSet!.OnFrameAfterChange -= setDirtyData;
}
