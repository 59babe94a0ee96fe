/*
 * Records the bank's amount, worth and fill share, so that SharedPiggyBankIcon can start its bar
 * from these older values.
 */
namespace Ridar;

/// <summary>What was in the player's piggy bank.</summary>
public sealed class PiggyBankBalances : BalancesBefore
{
    public int piggyBankBalence { get; private set; }
    public float piggyBankProgressBefore { get; private set; }

    /// <summary>In what it pays.</summary>
    public int piggyBankCurrencyAmountBefore { get; private set; }

    public override void cacheEndGameBeforeProcess(ExchangeNode room)
    {
        if (ModalPiggyBank.GetLastActiveRow() is not { } bank)
            return;
        // A bank whose time is over leaves this at 0, though the two values below are still taken
        // from it.
        if (ServerTime.Now < bank.getInt("end_time"))
            piggyBankBalence = bank.getInt("amount");
        int most = PiggyBank.Capacity(bank);
        piggyBankCurrencyAmountBefore = PiggyBank.Saved(bank);
        piggyBankProgressBefore = most > 0 ? piggyBankCurrencyAmountBefore / (float)most : 0;
    }
}
