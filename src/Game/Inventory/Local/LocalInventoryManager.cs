/*
 * Keeps one LocalInventory for each listed row set in a static dictionary, so the copies outlive
 * the component that manages them. The public methods find a copy by the name of its row set
 * through Of and hand the work to it; the VXM methods first take a payout apart into its cells.
 * OnCreate takes up the copies that an earlier instance left and makes those that are missing,
 * which needs a signed-in Game.Me.
 */
namespace Ridar;

/// <summary>The same for whole sets of things that players own: "power_ups" has its copy in "local_power_ups".</summary>
public sealed class LocalInventoryManager : Component
{
    static readonly Dictionary<string, LocalInventory> _localInventories = [];

    [Field] List<string> _rowSetsInInventory = [];

    static LocalInventoryManager() => Statics.OnReset(static () =>
    {
        Instance = null;
        _localInventories.Clear();
    });

    public static LocalInventoryManager? Instance { get; private set; }

    public static string getLocalRowsetName(string rowsetName) => LocalInventory.LocalName(rowsetName);

    public void makeLocalRow(string rowSet, params ReadOnlySpan<object> keys) => Of(rowSet)?.Make(keys);

    public void resetLocalRow(string rowSet, params ReadOnlySpan<object> keys) => Of(rowSet)?.Reset(keys);

    public void resetAllLocalRows()
    {
        foreach (LocalInventory inventory in _localInventories.Values)
            inventory.ResetAll();
    }

    public void resetLocalRowVXM(VexmorML ml)
    {
        foreach (VexmorMLLeafCell cell in Cells(ml))
            resetLocalRow(cell.rowSet, cell.rowKey);
    }

    public void addVxmToLocal(VexmorML ml)
    {
        foreach (VexmorMLLeafCell cell in Cells(ml))
            addToRow(cell.rowSet, (int)cell.target(), cell.rowKey);
    }

    public void subtractVxmFromLocal(VexmorML ml)
    {
        foreach (VexmorMLLeafCell cell in Cells(ml))
            addToRow(cell.rowSet, -(int)cell.target(), cell.rowKey);
    }

    public void addToRow(string rowSet, int amount, params ReadOnlySpan<object> keys) => Of(rowSet)?.Add(amount, keys);

    public void removeListener(string rowSet, params ReadOnlySpan<object> keys) => Of(rowSet)?.Forget(keys);

    /// <param name="useLastLocalValue">Tells what the server's last word has changed, and not how far the copy is from it.</param>
    public int getLocalDelta(string rowSet, bool useLastLocalValue, params ReadOnlySpan<object> keys) => Of(rowSet)?.Delta(useLastLocalValue, keys) ?? 0;

    protected override void OnCreate()
    {
        // A second manager removes itself and leaves Instance and the copies to the first;
        // OnDestroy makes the same distinction.
        if (Exists(Instance))
        {
            Remove();
            return;
        }
        Instance = this;
        // Comes before the loop with Return, so that only copies of the current player are taken
        // up again. One copy of somebody else is enough to drop them all.
        if (_localInventories.Values.Any(static inventory => !inventory.IsOf(Game.Me)))
            _localInventories.Clear(); // another player has signed in
        foreach (LocalInventory known in _localInventories.Values)
            known.Return();
        foreach (string rowSet in _rowSetsInInventory)
        {
            // A copy that was kept must not be replaced, or its local amounts would be lost.
            if (_localInventories.ContainsKey(rowSet))
                continue;
            LocalInventory inventory = _localInventories[rowSet] = new(Game.Me!, rowSet);
            foreach (VexmorRow row in Game.Me!.getRowSet(rowSet).ToArray())
                inventory.Make(row.rowKey());
        }
    }

    protected override void OnDestroy()
    {
        if (Instance != this)
            return;
        Instance = null;
        foreach (LocalInventory inventory in _localInventories.Values)
            inventory.Leave();
    }

    static LocalInventory? Of(string rowSet)
    {
        // A row set that isn't listed is logged and gives null, so the callers' "?." turns the
        // call into nothing, and getLocalDelta into 0.
        if (_localInventories.TryGetValue(rowSet, out LocalInventory? inventory))
            return inventory;
        Log.Error($"There is no copy of '{rowSet}': LocalInventoryManager doesn't list it.");
        return null;
    }

    /// <summary>
    /// A leaf counts as a list of itself, anything else gives its direct tokens. What isn't a cell
    /// is dropped: two cells beside another kind of token give two.
    /// </summary>
    static IEnumerable<VexmorMLLeafCell> Cells(VexmorML ml) => (ml is VexmorMLLeaf ? [ml] : ml.tokens).OfType<VexmorMLLeafCell>();
}
