namespace Common;

/// <summary>What an offer of the shop gives, on its tile and from the server that pays it: more while it is on sale, and more to VIP players.</summary>
public static class ShopPayout
{
    /// <summary>The set of things to claim that the offers are.</summary>
    public const int ShopItems = 3;

    /// <summary>What the player would be given now.</summary>
    public static VexmorMLNode Of(IRuleWorld world, IDesignRow offer) => Sale(world, offer.Id) is { } sale ? Payout(world, sale) : Regular(world, offer);

    /// <summary>The same when nothing is on sale.</summary>
    public static VexmorMLNode Regular(IRuleWorld world, IDesignRow offer) => Raised(world, offer, "payout_ml");

    /// <summary>What a row of "sale_shop_items" gives in place of that.</summary>
    public static VexmorMLNode Payout(IRuleWorld world, IDesignRow sale) => Raised(world, sale, "payout_ml");

    /// <summary>What a product gives by itself.</summary>
    /// <param name="item">The offer that sells it.</param>
    public static VexmorMLNode OfProduct(IRuleWorld world, IDesignRow product, IDesignRow? item)
    {
        VexmorMLNode payout = product.Rule("payout", world);
        payout.multiplyBy(item == null ? 1 : VipFactor(world, item));
        return payout;
    }

    /// <summary>On top of it for who buys the offer for the first time; null when the player has had that.</summary>
    public static VexmorMLNode? FirstPurchase(IRuleWorld world, IDesignRow offer) =>
        Values.IntOrZero(world.Player.Row("shop_items", Values.Text(offer.Id)).Value("first_purchase_last_claim")) < world.Setting("first_purchase_reset", 0) &&
        Raised(world, offer, "first_purchase_payout_ml") is { tokens.Count: > 0 } bonus ? bonus : null;

    /// <summary>The row of the sale that an offer is in now, the lowest priority first; null when it is in none.</summary>
    public static IDesignRow? Sale(IRuleWorld world, int offer)
    {
        IDesignRow? best = null;
        int first = 0;
        foreach (IDesignRow row in world.Table("sale_shop_items") ?? [])
            if (row.Int("exchange_id") == offer && row.Int("exchanges_id") == ShopItems && IsRunning(world, row.Int("sale_id")) &&
                world.Row("sales", row.Int("sale_id")).Int("priority") is var priority && (best == null || priority < first))
                (best, first) = (row, priority);
        return best;
    }

    /// <summary>Whether a sale runs for the player, who may have times of their own.</summary>
    public static bool IsRunning(IRuleWorld world, int sale)
    {
        if (world.Design("sales", sale) is not { } design || design.Int("active") == 0)
            return false;
        IRuleRow mine = world.Player.Row("sales", Values.Text(sale));
        return Time("start_time") <= world.Now && world.Now <= Time("end_time") && design.Rule("req_ml", world).canAfford();

        int Time(string column) => Values.IntOrZero(mine.Value(column)) is > 0 and var own ? own : design.Int(column);
    }

    /// <summary>What the player's tier makes of an offer that it counts for.</summary>
    public static float VipFactor(IRuleWorld world, IDesignRow row) => row.Int("vip_increase_enabled") >= 1 ? TierFactor(world, "token_bonus_shop") : 1;

    /// <summary>A column of the player's tier; 1 for who has none.</summary>
    public static float TierFactor(IRuleWorld world, string column) => VipTiers.Mine(world)?.Value(column) is { } factor ? Values.Float(factor) : 1;

    /// <summary>The VIP points that come with a product of the store.</summary>
    public static VexmorMLNode VipPoints(IRuleWorld world, IDesignRow product) =>
        world.Design("vip_point_payouts", product.Int("vip_points"))?.Rule("payout_ml", world, TierFactor(world, "vip_points_multiplier")) ?? new(new List<object?>(), world);

    static VexmorMLNode Raised(IRuleWorld world, IDesignRow row, string column)
    {
        string economy = Values.Text(row.Value("economy_multiplier") ?? "");
        VexmorMLNode payout = row.Rule(column, world, economy.Length > 0 ? EconomyLevel.Factor(world, economy) : 1);
        if (VipFactor(world, row) is not 1 and var factor)
            payout.multiplyBy(factor);
        return payout;
    }
}
