namespace GameServer;

/// <summary>Opens an order before the store is asked. It remembers what the product is bought for, should the game be closed meanwhile.</summary>
sealed class IAPInitiate : Command
{
    protected override void Run()
    {
        if (Design["iaps"][Int("typeId")] is not { } product || product.Int("active") != 1)
            throw new Refusal(ReplyCode.Refused, "there is no such product");
        Map wanted = Json.ParseMap(Text("params")) ?? [];
        if (BoughtNode.Of(wanted, Call) is { IsOpen: false })
            Refuse("what it is bought for can't be claimed now");
        Row order = Me["orders"].Add();
        order["product"] = product.Id;
        order["for"] = wanted;
        Reply["logId"] = order.Key;
    }
}
