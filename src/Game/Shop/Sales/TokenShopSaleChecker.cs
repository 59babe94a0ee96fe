/*
 * Looks for its own token in a sale's payout and, if it is there, shows both amounts in StateSale.
 * initSale also starts a timer that asks whether the sale still runs; once it doesn't, the timer
 * is disposed and StateNoSale returns. hasSale can be called directly too, which shows amounts
 * without starting a timer.
 */
namespace Ridar;

/// <summary>On one thing of an offer: shows its usual amount beside that of the sale, as long as the sale runs.</summary>
public sealed class TokenShopSaleChecker : MonoStateMachine
{
    [Field] VuzavoviMLToken _mlToken;
    [Field] Text _originalAmountText, _saleAmountText;

    TickingTimer? _saleTimer;
    TypeRow? _saleItem;

    protected override void OnCreate()
    {
        base.OnCreate();
        // A state that is set by now is kept.
        if (state == null)
            toState<StateNoSale>();
    }

    /// <param name="saleItem">A row of "sale_shop_items".</param>
    public void initSale(TypeRow saleItem)
    {
        _saleItem = saleItem;
        // The first match counts; without one the state stays as it was, though the timer still
        // starts.
        foreach (VexmorML token in ShopPayout.Payout(RuleWorld.Instance, saleItem).tokens)
            if (IsSame(token, _mlToken.token))
            {
                hasSale(_mlToken.token.target(), token.target());
                break;
            }
        _saleTimer?.dispose();
        _saleTimer = new(1, saleTimerTick);
    }

    public void hasSale(double originalAmount, double saleAmount)
    {
        _originalAmountText.Value = Helpers.Number(originalAmount);
        _saleAmountText.Value = Helpers.Number(saleAmount);
        toState<StateSale>();
    }

    protected override void OnDestroy()
    {
        _saleTimer?.dispose();
        base.OnDestroy();
    }

    /// <summary>
    /// Amounts play no part: a cell of 100 matches one of 150 if row set and key agree. Tokens of
    /// different kinds don't match.
    /// </summary>
    static bool IsSame(VexmorML a, VexmorML b) => (a, b) switch
    {
        (VexmorMLLeafCell one, VexmorMLLeafCell other) => one.rowSet == other.rowSet && one.rowKey == other.rowKey,
        (VexmorMLLeafPayoutsRandom one, VexmorMLLeafPayoutsRandom other) => one.payoutRandomId == other.payoutRandomId,
        _ => false,
    };

    void saleTimerTick()
    {
        if (Sales.IsItemOnSale(_saleItem))
            return;
        _saleTimer?.dispose();
        toState<StateNoSale>();
    }

    public sealed class StateSale : MonoState;
    public sealed class StateNoSale : MonoState;
}
