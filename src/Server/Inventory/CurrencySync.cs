namespace GameServer;

/// <summary>Refills what has refilled since the last time.</summary>
sealed class CurrencySync : Command
{
    protected override void Run()
    {
        foreach (Row currency in Me["currencies"])
            Refill.Run(Rules.Wrap(currency), Now);
    }
}
