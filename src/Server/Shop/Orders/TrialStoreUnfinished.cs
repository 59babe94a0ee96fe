namespace GameServer;

/// <summary>What the trial store has sold and the game has not finished.</summary>
sealed class TrialStoreUnfinished : Command
{
    protected override void Run() =>
        Reply["receipts"] = Me["trial_store"].Select(object? (sale) => new Receipt(Me.Id, sale.Int("product"), Values.Int(sale.Key)).Signed(World.Keys)).ToList();
}
