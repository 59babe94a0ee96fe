/*
 * Supplies the payout for claims in the shop's own exchange set, and adds a first-purchase bonus
 * where there is one.
 */
namespace GameServer;

/// <summary>Gives what the shop had promised on the offer's tile.</summary>
sealed class SellShopItem : ClaimEffect
{
    public override VexmorMLNode? Payout(ExchangeTree tree, ExchangeNode node, Map said) => tree.Set.Id == ShopPayout.ShopItems ? ShopPayout.Of(Rules, node.Row) : null;

    public override void Apply(ExchangeTree tree, ExchangeNode node, int times)
    {
        if (tree.Set.Id != ShopPayout.ShopItems || ShopPayout.FirstPurchase(Rules, node.Row) is not { } bonus)
            return;
        node.Player["first_purchase_last_claim"] = Now;
        // OfferedNode.Give takes this out of the reply again and appends it to what was paid.
        Reply["bonusPayout"] = Pay(bonus);
    }
}
