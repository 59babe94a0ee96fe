/*
 * Goes through "sale_shop_items" on a timer and shows the tag if a row belongs to the shop items
 * exchange, its sale runs and the inventory accepts its payout. The timer lives from Start to
 * OnDestroy.
 */
namespace Ridar;

/// <summary>Puts a tag on a counter while the shop has more of what it counts.</summary>
public sealed class InventorySaleChecker : Component
{
    [Field] SharedInventory _inventory;
    [Field] SceneObject _saleTag;

    TickingTimer? _saleTimer;

    protected override void Start() => _saleTimer = new(1, checkSaleTimes, startDelayed: false);

    protected override void OnDestroy() => _saleTimer?.dispose();

    void checkSaleTimes()
    {
        foreach (TypeRow sale in TypeSelect.Select("sale_shop_items")?.rows ?? [])
            if (sale.getInt("exchanges_id") == ShopPayout.ShopItems && Sales.IsItemOnSale(sale) && _inventory.checkML(sale.getVXM("payout_ml"), out _))
            {
                // One match is enough; the tag goes off only after the whole table had none.
                _saleTag.Active = true;
                return;
            }
        _saleTag.Active = false;
    }
}
