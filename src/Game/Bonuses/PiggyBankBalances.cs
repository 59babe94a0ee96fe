/*
 * Keeps what the bank with the latest end_time held, as a raw amount while its time runs, and as
 * worth and fill share even afterwards.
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
        if (Game.Me!.getRowSet("piggy_banks").Where(static bank => bank.getInt("end_time") > 0).MaxBy(static bank => bank.getInt("end_time")) is not { } bank)
            return;
        if (ServerTime.Now < bank.getInt("end_time"))
            piggyBankBalence = bank.getInt("amount");
        float worth = bank.type?.getFloat("modifier") ?? 1;
        int most = (int)MathF.Floor(worth * bank.getInt("amount_max"));
        // Both sides are rounded down before they are compared: a modifier of 1.5 with 7 of 10
        // gives 10 of 15, a share of about 0.67.
        piggyBankCurrencyAmountBefore = Math.Min((int)MathF.Floor(worth * bank.getInt("amount")), most);
        piggyBankProgressBefore = most > 0 ? piggyBankCurrencyAmountBefore / (float)most : 0;
    }
}
