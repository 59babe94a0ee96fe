/*
 * Fills its tray with one entry for each row of the item type table. The entries get no cost, so
 * they show what the player has with nothing to reach.
 */
namespace Ridar;

/// <summary>All that the player has found for the grand prize.</summary>
public sealed class ModalConsumerItems : MonoModalAnimated
{
    [Field] MonoTray2 _tray;

    public static Task Make(Action<ModalConsumerItems>? initialization = null, string prefabKey = "modal_consumer_items") => Make<ModalConsumerItems>(initialization, prefabKey);

    public override void make()
    {
        base.make();
        _tray.fillWith<VuzavoviConsumerItem, TypeRow>(TypeSelect.Select(Constants.TypeTables.PaviloQuorventConsumerItems)!.rows, static (item, kind) => item.initialize(kind.id));
    }
}
