namespace GameServer;

/// <summary>Gives what was bought, but not claimed because the game was closed in between. What waits for the player stays theirs.</summary>
sealed class IAPRecover : Command
{
    protected override void Run()
    {
        List<object?> paid = [];
        for (int times = 0; times < 2; times++) // what comes free with something is owed once that is given
            foreach (Order order in Order.Paid(Call).Where(static order => !order.Waits).ToList())
                paid.AddRange(order.Give());
        Reply["paid"] = paid;
    }
}
