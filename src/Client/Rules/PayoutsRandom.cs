namespace Ridar;

/// <summary>A table of payouts of which the server draws one. Here it only tells which the player can still get.</summary>
public sealed class PayoutsRandom
{
    static readonly Dictionary<int, PayoutsRandom> _Cache = [];

    readonly List<PayoutRandom> _payouts = [];

    static PayoutsRandom() => Statics.OnReset(_Cache.Clear);

    public PayoutsRandom(int payoutsRandomId)
    {
        string table = TypeSelect.Select("payouts_random", payoutsRandomId)?.getString("type_table") ?? "";
        if (TypeSelect.Select(table) is { } rows && Game.Me![table] is { } playerRows)
            foreach (TypeRow row in rows)
                _payouts.Add(new(row, playerRows.getOrCreate(row.id)));
    }

    public static PayoutsRandom Get(int payoutsRandomId) =>
        _Cache.TryGetValue(payoutsRandomId, out PayoutsRandom? known) ? known : _Cache[payoutsRandomId] = new(payoutsRandomId);

    public static void ClearPayoutsCache() => _Cache.Clear();

    public List<PayoutRandom> payoutsAvailable => _payouts.FindAll(static payout => payout.claimable);
}

