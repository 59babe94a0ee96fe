namespace GameServer;

/// <summary>Opens an order before the store is asked, for something that costs just this product and that the player may have.</summary>
sealed class IAPInitiate : Command
{
    protected override void Run()
    {
        if (Design["iaps"][Int("typeId")] is not { } product || product.Int("active") != 1)
            throw new Refusal(ReplyCode.Refused, "there is no such product");
        Map said = Json.ParseMap(Text("params")) ?? [];
        if (StoreOffer.Of(product, said, Call) is not { } offer || offer.Product != product.Id || !offer.IsOpen)
            throw new Refusal(ReplyCode.Refused, "it isn't sold to the player now, or not for this product");
        if (offer is { IsClaimed: true, Waits: false } && Order.Paid(offer.Name, Call) != null)
            Refuse("the player has paid for one that they haven't taken yet");
        if (Order.Awaits(offer.Name, Call))
            Refuse("the last one isn't paid yet", ReplyCode.DoneBefore);
        Reply["logId"] = Order.Open(offer, said, Call).Number;
    }
}
