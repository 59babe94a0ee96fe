namespace GameServer;

/// <summary>What is claimed for a purchase, as the order names it: "shop_items.12".</summary>
sealed record BoughtNode(ExchangeTree Tree, int Id)
{
    public bool IsOpen => Tree[Id].IsOpen;

    /// <summary>Null when the product is bought for something else.</summary>
    public static BoughtNode? Of(Map wanted, Call call) =>
        Values.Text(wanted.GetValueOrDefault("iap_exchange_key")).Split('.') is [var table, var id] && int.TryParse(id, out int node) && ExchangeTree.Of(table, call) is { } tree
            ? new(tree, node) : null;
}
