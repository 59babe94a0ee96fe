namespace GameServer;

/// <summary>One time that a package is sold: its own row says when it comes back, as the calendar's do.</summary>
sealed record SalePackage(Occasion Occasion, DesignRow Type)
{
    const int Soon = Seconds.Day;

    /// <summary>Those that are sold now, and those of the coming day.</summary>
    public static IEnumerable<SalePackage> Known(DesignTables design, int now) =>
        Calendar.Between(design["sale_packages"], now, now + Soon).Select(occasion => Of(occasion, design));

    public static SalePackage? Find(DesignTables design, int id) => Calendar.Find(design["sale_packages"], id) is { } occasion ? Of(occasion, design) : null;

    static SalePackage Of(Occasion occasion, DesignTables design) => new(occasion, design["sale_packages"][Calendar.Row(occasion)]!);

    public Map Shown => new(Type.Columns) { ["id"] = Occasion.Id, ["start_time"] = Occasion.Start, ["end_time"] = Occasion.End };

    /// <summary>Whether the player may buy it now.</summary>
    public bool IsOpen(Call call) => call.World.Now >= Occasion.Start && call.World.Now <= Occasion.End && new VexmorMLNode(Type["visible_req"], call.Rules).canAfford() &&
        call.Me["sale_packages"][Occasion.Id] is var mine && (Type.Int("max_buys") is var most && most == -1 || mine.Int("buys") < most) &&
        call.World.Now > mine.Int("buy_time") + Type.Int("cooldown");

    /// <summary>The player has bought it, and gets its first share. What an earlier one still has to give comes as well.</summary>
    public void Begin(Call call)
    {
        Row mine = call.Me["sale_packages"][Occasion.Id];
        int every = Type.Int("claim_frequency"), ready = Math.Max(0, SalePackageClaims.Due(call.Rules.Wrap(mine), call.World.Now) - mine.Int("claims"));
        (mine["total_claims"], mine["claims"], mine["claim_frequency"]) = (Type.Int("claim_count") + mine.Int("total_claims") - mine.Int("claims"), 1, every);
        mine["buy_time"] = call.World.Now - ready * every;
        mine.Add("buys", 1);
    }

    public List<object?> Pay(Call call) => Payer.Pay(new(Type["payout"], call.Rules), call);
}
