namespace Ridar;

/// <summary>What the player had for the event's shop.</summary>
public sealed class EventShopBalances : BalancesBefore
{
    public int eventShopCurrencyAmountBefore { get; private set; }

    public override void cacheEndGameBeforeProcess(ExchangeNode room) => eventShopCurrencyAmountBefore = Currency(Constants.Currencies.EventShopCurrency);
}
