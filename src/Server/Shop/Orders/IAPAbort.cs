namespace GameServer;

/// <summary>The store has not sold what was ordered.</summary>
sealed class IAPAbort : Command
{
    protected override void Run()
    {
        if (Order.Find(Int("logId"), Call) is { IsCredited: false } order)
            order.Abort();
    }
}
