/*
 * Turns a receipt into credit for an order. Player, order and product must all match, and the
 * order must not be credited yet. Then the order is stamped, the purchase counted, and effects,
 * product payout and VIP points add to one payout for the reply.
 */
namespace GameServer;

/// <summary>Credits what a receipt says, once. A product with a payout gives that, unless it is bought for something that is claimed with it.</summary>
sealed class IAPCredit : Command
{
    protected override void Run()
    {
        Receipt receipt = Receipt.Read(Text("receipt"), World.Keys);
        if (receipt.Player != Me.Id || Me["orders"].Find(receipt.Order) is not { } order || order.Int("product") != receipt.Product || Design["iaps"][receipt.Product] is not { } product)
            throw new Refusal(ReplyCode.Refused, "the receipt is for something else");
        if (order.Int("credited") != 0)
            Refuse("it was credited before", ReplyCode.DoneBefore);
        // The time is also the mark by which a second try is refused above.
        order["credited"] = Now;
        Purchase purchase = new(product, order["for"] as Map ?? [], Me["iaps"][product.Id]);
        purchase.Credit.Add("buys", 1);
        foreach (PurchaseEffect feature in World.Features.Each<PurchaseEffect>(Call))
            feature.Apply(purchase);
        // Use stands last, so it is called only for a payout with nothing to claim. Otherwise the
        // credit can stay open, and IAPRecover looks for those with fewer uses than buys.
        if (product["payout"] is { } payout && BoughtNode.Of(purchase.For, Call) == null && purchase.Use())
            purchase.Payout.AddRange(Pay(Rule(payout)));
        if (purchase.IsUsed)
            purchase.Payout.AddRange(Pay(ShopPayout.VipPoints(Rules, Rules.Row("iaps", product.Id))));
        Reply["payout"] = purchase.Payout;
    }
}
