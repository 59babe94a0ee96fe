namespace GameServer;

/// <summary>The trial store forgets a sale that was credited.</summary>
sealed class TrialStoreFinish : Command
{
    protected override void Run()
    {
        if (Me["trial_store"].Find(Receipt.Read(Text("receipt"), World.Keys).Order) is { } sale)
            Me["trial_store"].Delete(sale);
    }
}
