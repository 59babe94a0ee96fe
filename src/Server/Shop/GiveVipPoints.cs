namespace GameServer;

/// <summary>VIP points come with whatever a purchase pays for.</summary>
sealed class GiveVipPoints : ClaimEffect
{
    public override VexmorMLNode? Bonus(ExchangeNode node) => For(node.Row.Rule("cost_ml", Rules));

    /// <summary>The points for a price; null when it isn't paid in the store.</summary>
    public static VexmorMLNode? For(VexmorMLNode cost) =>
        cost.tokens is [VexmorMLLeafIAP bought, ..] && cost.World.Design("iaps", bought.typeId) is { } product ? ShopPayout.VipPoints(cost.World, product) : null;
}
