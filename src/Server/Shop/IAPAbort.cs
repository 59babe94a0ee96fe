namespace GameServer;

/// <summary>The store has not sold what was ordered.</summary>
sealed class IAPAbort : Command
{
    protected override void Run()
    {
        if (Me["orders"].Find(Int("logId")) is { } order && order.Int("credited") == 0)
            Me["orders"].Delete(order);
    }
}
