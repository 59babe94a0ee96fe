namespace GameServer;

/// <summary>Something that can be claimed, and whose price is a product.</summary>
sealed class OfferedNode(string name, ExchangeTree tree, int node, Call call) : StoreOffer(name)
{
    public override int Product => tree[node].Product;
    public override bool IsOpen => tree[node].IsOpen;
    public override bool IsClaimed => true;
    public override bool Waits => tree.Set.Int("waits") == 1;

    public override VexmorMLNode Payout(Map said) => tree.Payout(tree[node], said);

    public override List<object?> Give(Order order)
    {
        if (Product == 0 && tree[node].IsLocked)
            return Payer.Pay(order.Take(), call); // it came free with something of an earlier time, and doesn't count for the offer as it is now
        List<object?> paid = tree.Claim(node) ?? [];
        if (call.Reply.Remove("bonusPayout", out object? bonus))
            paid.AddRange((List<object?>)bonus!); // the game shows it apart only for a claim
        return paid;
    }
}
