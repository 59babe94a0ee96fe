namespace GameServer;

/// <summary>Gives what was bought, but not claimed because the game was closed in between.</summary>
sealed class IAPRecover : Command
{
    protected override void Run()
    {
        List<object?> paid = [];
        foreach (Row order in Me["orders"].Reverse().Where(static order => order.Int("credited") != 0))
            if (Me["iaps"][order.Int("product")] is var credit && credit.Int("uses") < credit.Int("buys") && BoughtNode.Of(order["for"] as Map ?? [], Call) is { } bought && bought.Tree.Has(bought.Id))
                paid.AddRange(bought.Tree.Claim(bought.Id, wasOpen: true) ?? []);
        Reply["paid"] = paid;
    }
}
