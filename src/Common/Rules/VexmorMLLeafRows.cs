/*
 * Runs the tests of VexmorMLLeafRowSet over the rows whose ids the token lists, and listens to
 * each of those rows instead of the whole set.
 */
using Map = System.Collections.Generic.Dictionary<string, object?>;

namespace Common;

/// <summary>The same about rows that are named one by one.</summary>
public sealed class VexmorMLLeafRows(VexmorMLNode node, Map data) : VexmorMLLeafRowSet(node, data)
{
    /// <summary>
    /// Keeps a second call from subscribing again, which would send progress twice for one change.
    /// </summary>
    bool _listening;

    protected override IEnumerable<IRuleRow> Source() => (data.GetValueOrDefault("rows") as List<object?> ?? []).Select(id => who.Row(rowSet, Values.Text(id)));

    protected internal override void addEventListeners()
    {
        if (_listening)
            return;
        _listening = true;
        foreach (IRuleRow row in Source())
            row.Changed += sendProgress;
    }

    protected internal override void removeEventListeners()
    {
        if (!_listening)
            return;
        _listening = false;
        // The rows are looked up again, so who.Row has to give the same objects as when they were
        // subscribed to.
        foreach (IRuleRow row in Source())
            row.Changed -= sendProgress;
    }
}
