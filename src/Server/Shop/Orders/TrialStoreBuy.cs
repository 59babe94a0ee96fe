namespace GameServer;

/// <summary>
/// The trial store sells: it takes no money, and signs a receipt. Its books lie in a set of their own, as if they were somebody
/// else's. It sells each order once. What is paid for later has a receipt from the next start on.
/// </summary>
sealed class TrialStoreBuy : Command
{
    protected override void Run()
    {
        if (Order.Find(Int("order"), Call) is not { IsSold: false } order)
            throw new Refusal(ReplyCode.Refused, "there is no such order, or it was sold");
        order.Sell();
        foreach (Row old in Me["trial_store"].Where(sale => Order.Find(Values.Int(sale.Key), Call) == null).ToList())
            Me["trial_store"].Delete(old);
        Row sale = Me["trial_store"][Int("order")];
        sale["product"] = Int("typeId");
        if (!Flag("later"))
            Reply["receipt"] = new Receipt(Me.Id, Int("typeId"), Int("order")).Signed(World.Keys);
    }
}
