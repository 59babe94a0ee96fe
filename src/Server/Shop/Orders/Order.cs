namespace GameServer;

/// <summary>
/// What a player buys for money, from before the store is asked until they have it. An order is for one offer, and keeps what that
/// promised: it comes once, when it is paid for, whatever has changed or ended meanwhile.
/// </summary>
sealed class Order
{
    const string Orders = "orders";

    /// <summary>Unpaid ones beyond that are old, and were never meant to be paid. Given ones are kept to know their receipts again.</summary>
    const int MostOpen = 50, MostGiven = 100;

    readonly Row _row;
    readonly Call _call;

    Order(Row row, Call call) => (_row, _call) = (row, call);

    public int Number => Values.Int(_row.Key);
    public int Product => _row.Int("product");

    /// <summary>The store has sold it. It may be paid much later, and comes then.</summary>
    public bool IsSold => _row["sold"] != null || IsCredited;
    public bool IsCredited => _row["credited"] != null;
    public bool IsGiven => _row["given"] != null;

    Row Credits => _call.Me["iaps"][Product];

    /// <summary>
    /// As long as it isn't sold, who orders the same again has the same order: what is sold once, or cheaper the first time, could be paid
    /// several times otherwise.
    /// </summary>
    /// <param name="said">What the game said beside the offer's name, such as what the player has chosen.</param>
    public static Order Open(StoreOffer offer, Map said, Call call)
    {
        VexmorMLNode payout = offer.Payout(said);
        Row row = call.Me[Orders].FirstOrDefault(row => row.Text("offer") == offer.Name && !new Order(row, call).IsSold) ?? call.Me[Orders].Add();
        row.Add("asked", 1);
        (row["product"], row["offer"], row["level"]) = (offer.Product, offer.Name, payout.funcLevel);
        row["payout"] = Payer.Fixed(payout).Concat(offer.Product == 0 ? [] : Payer.Fixed(ShopPayout.VipPoints(call.Rules, call.Rules.Row("iaps", offer.Product)))).ToList();
        Order opened = new(row, call);
        Forget(call, MostOpen, static order => !order.IsCredited);
        return opened;
    }

    /// <summary>What comes free with something that was paid for is owed like that.</summary>
    public static void Along(StoreOffer free, Call call) => Open(free, [], call).Credit();

    /// <summary>Whether the store has sold one that nobody has paid yet.</summary>
    public static bool Awaits(string offer, Call call) => call.Me[Orders].Any(row => row.Text("offer") == offer && new Order(row, call) is { IsSold: true, IsCredited: false });

    public static Order? Find(int number, Call call) => call.Me[Orders].Find(number) is { } row ? new(row, call) : null;

    /// <summary>What was paid for and not given yet, the oldest first.</summary>
    public static IEnumerable<Order> Paid(Call call) => call.Me[Orders].Select(row => new Order(row, call)).Where(static order => order.IsCredited && !order.IsGiven);

    /// <summary>The same of one offer.</summary>
    public static Order? Paid(string offer, Call call) => Paid(call).FirstOrDefault(order => order._row.Text("offer") == offer);

    /// <summary>Lets so many of an offer wait to be claimed: where fewer do, the newest that were given are owed again.</summary>
    public static void Owe(string offer, int count, Call call)
    {
        List<Order> all = [.. call.Me[Orders].Where(row => row.Text("offer") == offer).Select(row => new Order(row, call)).Where(static order => order.IsCredited)];
        foreach (Order order in all.Where(static order => order.IsGiven).OrderByDescending(static order => order.Number)
                     .Take(count - all.Count(static order => !order.IsGiven)).ToList())
        {
            order._row.Remove("given");
            order.CountUses();
        }
    }

    /// <summary>Null when that is no longer sold for the product. What it promised is given all the same.</summary>
    StoreOffer? Offer => StoreOffer.Of(_row.Text("offer"), _call) is { } offer && offer.Product == Product ? offer : null;

    public bool IsClaimed => Offer is { IsClaimed: true };
    public bool Waits => Offer is { Waits: true };

    public List<object?> Give() => Offer?.Give(this) ?? Payer.Pay(Take(), _call);

    /// <summary>The store has not sold it. It stays when the store was asked before, and may still be paid.</summary>
    public void Abort()
    {
        if (_row.Add("asked", -1) <= 0 && !IsSold)
            Cancel();
    }

    public void Sell() => _row["sold"] = _call.World.Now;

    void Cancel() => _call.Me[Orders].Delete(_row);

    /// <summary>The store has been paid. Until the order is given, the game can see that the product pays for something.</summary>
    public void Credit()
    {
        _row["credited"] = _call.World.Now;
        if (Product == 0)
            return;
        Credits.Add("buys", 1);
        CountUses();
    }

    /// <summary>What was promised, for who gives it now.</summary>
    public VexmorMLNode Take()
    {
        VexmorMLNode payout = new(_row["payout"], _call.Rules, Values.Float(_row["level"]));
        if (Product == 0)
        {
            Cancel(); // it has no receipt that could come again
            return payout;
        }
        _row["given"] = _call.World.Now;
        _row.Remove("payout");
        CountUses();
        Forget(_call, MostGiven, static order => order.IsGiven);
        return payout;
    }

    /// <summary>The game sees from it what the player may still claim, so it follows from the orders.</summary>
    void CountUses() => Credits["uses"] = Credits.Int("buys") - Paid(_call).Count(order => order.Product == Product);

    static void Forget(Call call, int most, Func<Order, bool> which)
    {
        foreach (Order old in call.Me[Orders].Select(row => new Order(row, call)).Where(which).OrderByDescending(static order => order.Number).Skip(most).ToList())
            old.Cancel();
    }
}
