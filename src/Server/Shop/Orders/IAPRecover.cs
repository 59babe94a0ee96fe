namespace GameServer;

/// <summary>Gives what was bought, but not claimed because the game was closed in between.</summary>
sealed class IAPRecover : Command
{
    protected override void Run() => Reply["paid"] = Order.Paid(Call).ToList().SelectMany(static order => order.Give()).ToList();
}
