namespace GameServer;

/// <summary>Gives what was bought, but not claimed because the game was closed in between. What waits for the player stays theirs.</summary>
sealed class IAPRecover : Command
{
    protected override void Run() => Reply["paid"] = Order.Paid(Call).Where(static order => !order.Waits).ToList().SelectMany(static order => order.Give()).ToList();
}
