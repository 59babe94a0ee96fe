/*
 * Watches a conversion's cost and its requirement, and tells its group when a report from either
 * finds both affordable.
 */
namespace Ridar;

/// <summary>Notices when the player has what a conversion takes.</summary>
public sealed class ItemConversionListener : IDisposable
{
    readonly ItemConversionGroupListener _groupListener;

    public ItemConversionListener(ItemConversionGroupListener group, TypeRow row)
    {
        (_groupListener, this.row) = (group, row);
        (reqML, cost) = (row.getVXM("req_ml"), row.getVXM("cost"));
        foreach (VexmorMLNode rule in new[] { reqML, cost })
        {
            rule.onProgress += Progress;
            rule.activateEvents(group.sync.scanFrequency);
        }
        // The first check waits until the group has set its own rule; Begin then runs once and
        // unsubscribes.
        group.onSetupComplete += Begin;
    }

    public TypeRow row { get; }
    public VexmorMLNode cost { get; }
    public VexmorMLNode reqML { get; }
    public bool available => cost.canAfford() && reqML.canAfford();

    public void Dispose()
    {
        cost.dispose();
        reqML.dispose();
    }

    void Begin()
    {
        _groupListener.onSetupComplete -= Begin;
        Progress(cost);
    }

    void Progress(VexmorML rule)
    {
        // Both rules lead here, so either may be the last to be met.
        if (available)
            _groupListener.IsReady(this);
    }
}
