namespace GameServer;

/// <summary>Credits what a receipt says, once, and gives what was ordered, unless the game claims that.</summary>
sealed class IAPCredit : Command
{
    protected override void Run()
    {
        Receipt receipt = Receipt.Read(Text("receipt"), World.Keys);
        if (receipt.Player != Me.Id || Order.Find(receipt.Order, Call) is not { } order || order.Product != receipt.Product)
            throw new Refusal(ReplyCode.Refused, "the receipt is for something else");
        if (order.IsCredited)
            Refuse("it was credited before", ReplyCode.DoneBefore);
        order.Credit();
        Reply["payout"] = order.IsClaimed ? new List<object?>() : order.Give();
    }
}
