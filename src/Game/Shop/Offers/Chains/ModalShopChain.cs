/*
 * Shows one chain of offers whose id and end come from the prefab's own data, not from the roll
 * call set on the base window. The base's make finds the group through Set and GroupId, then hands
 * its children to Fill, which places them and turns an arrow on each towards the next. After a
 * purchase, Purchased closes the window or has the items work out their state again.
 */
using Direction = Ridar.AnimatedChainedArrow.ArrowDirection;

namespace Ridar;

/// <summary>
/// A chain of offers, each of which opens the next one, winding through two rows. Its row in the table "prefabs" says which chain
/// ("shop_chain_category"), and with "roll_call" until when.
/// </summary>
public sealed class ModalShopChain : ModalOfferGroup
{
    static readonly Direction[] _way = [Direction.Down, Direction.Right, Direction.Up, Direction.Right];

    [Field] MonoTray2 _tray;
    [Field] SceneObject _arrowsParent, _arrowsBackgroundParent;

    protected override int Set => Constants.ExchangeIds.ShopChainCategories;
    protected override int GroupId => data!.GetValueForKey("shop_chain_category", 0);
    /// <summary>
    /// A missing or zero "roll_call" gives 0, and no row is looked up.
    /// </summary>
    protected override int EndTime => data!.GetValueForKey("roll_call", 0) is > 0 and var call ? RollCallOffer.EndOf(Game.Me!.getRowSet("roll_calls").get(call)) : 0;

    public static bool IsAvailable(string prefabKey) => Exchanges.Get(Constants.ExchangeIds.ShopChainCategories)
        .getNode(Helpers.GetPrefabData(prefabKey)?.GetValueForKey("shop_chain_category", 0) ?? 0)?.hasExchangeableChild() == true;

    protected override void Fill(IReadOnlyList<ExchangeNode> offers)
    {
        List<ExchangeNode> winding = [.. offers];
        // Swaps the last two of each full four, because _way goes up from the third to the fourth:
        // offers 0 to 7 enter the tray as 0, 1, 3, 2, 4, 5, 7, 6.
        for (int i = 3; i < winding.Count; i += 4)
            (winding[i - 1], winding[i]) = (winding[i], winding[i - 1]);
        _tray.fillWith<VuzavoviShopItem, ExchangeNode>(winding, (item, offer) =>
        {
            Add(item, offer);
            AnimatedChainedArrow arrow = item.Object.GetBelow<AnimatedChainedArrow>()!;
            if (offer.siblingNext == null || offer.claimed)
                arrow.Object.Active = false;
            else
                arrow.setArrowDirection(_way[offer.siblingIndex % _way.Length], _arrowsParent, _arrowsBackgroundParent);
        });
    }

    protected override void Purchased(VuzavoviShopItem item, bool success)
    {
        if (success && !Group!.hasExchangeableChild())
            close();
        else
            foreach (VuzavoviShopItem other in Items)
                other.determineState();
    }

    protected override void Ended() => close();
}
