namespace GameServer;

/// <summary>Sells a bundle with what the player has put into it. When it was bought for money, that was said with the order.</summary>
sealed class ShopDIYClaim : Command
{
    protected override void Run() => Reply["parent_exchange"] = new Map
    {
        ["paid"] = Exchange(FillBundle.Bundles).Claim(Int("parentId"), said: new() { [FillBundle.Choices] = Text("childrenIds") }) ??
            throw new Refusal(ReplyCode.Refused, "the bundle is not on offer, or not paid for"),
    };
}
