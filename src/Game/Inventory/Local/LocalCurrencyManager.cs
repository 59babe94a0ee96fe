namespace Ridar;

/// <summary>Currencies as a screen shows them that doesn't wait for the server, in the player's rows "local_currencies".</summary>
public sealed class LocalCurrencyManager : Component
{
    LocalInventory _currencies = null!;

    static LocalCurrencyManager() => Statics.OnReset(static () => Instance = null);

    public static LocalCurrencyManager? Instance { get; private set; }

    /// <summary>Watches a currency from now on.</summary>
    public void makeLocalCurrencyRow(int currencyId) => _currencies.Make(currencyId);

    public void resetLocalCurrency(int currencyId) => _currencies.Reset(currencyId);

    public void removeListener(int currencyId) => _currencies.Forget(currencyId);

    public void addCurrency(int currencyId, int amount) => _currencies.Add(amount, currencyId);

    /// <param name="useLastLocalValue">Tells what the server's last word has changed, and not how far the copy is from it.</param>
    public int getLocalCurrencyDelta(int currencyId, bool useLastLocalValue) => _currencies.Delta(useLastLocalValue, currencyId);

    protected override void OnCreate()
    {
        if (Exists(Instance))
        {
            Object.Destroy();
            return;
        }
        Instance = this;
        _currencies = new(Game.Me!, "currencies");
    }

    protected override void OnDestroy()
    {
        if (Instance != this)
            return;
        Instance = null;
        _currencies.Leave();
    }
}
