/*
 * Gives each currency among the prices below its parent object a counter of its own. Every quarter
 * of a second Update walks the displays anew and fills _counters from the front; those left over
 * are switched off.
 */
namespace Ridar;

/// <summary>Stands among prices, and counts what players have of the currencies that these ask for.</summary>
public sealed class Balances : Component
{
    /// <summary>Prices come and go with what is bought.</summary>
    const double Interval = 0.25;

    [Field] List<SharedInventoryVexmorRow> _counters;

    double _next;

    protected override void Update()
    {
        if (Clock.Now < _next)
            return;
        _next = Clock.Now + Interval;
        int used = 0;
        // IsCounted looks only at the counters taken in this pass, so two prices in one currency
        // share a counter. Once the list is used up, further currencies get none.
        foreach (MLDisplay display in Object.Parent!.GetAllBelow<MLDisplay>())
            foreach (VexmorML token in display.totalML.tokens)
                if (token is VexmorMLLeafCell { isPrice: true, rowSet: "currencies" } price && !IsCounted(price, used) && used < _counters.Count)
                    Count(price, _counters[used++]);
        for (; used < _counters.Count; used++)
            _counters[used].Object.Active = false;
    }

    bool IsCounted(VexmorMLLeafCell price, int used)
    {
        for (int i = 0; i < used; i++)
            if (IsOf(_counters[i], price))
                return true;
        return false;
    }

    static void Count(VexmorMLLeafCell price, SharedInventoryVexmorRow counter)
    {
        counter.Object.Active = true;
        // Setting up a counter shows its value at once, which would cut short a running count on
        // each pass if it were done for the same currency again.
        if (!IsOf(counter, price))
            counter.overrideSetupValues(price.rowSet, price.rowKey, price.column, Helpers.GetSprite(price));
    }

    static bool IsOf(SharedInventoryVexmorRow counter, VexmorMLLeafCell price) => counter.observedRowSetName == price.rowSet && $"{counter.observedRowId}" == price.rowKey;
}
