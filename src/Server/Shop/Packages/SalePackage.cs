namespace GameServer;

/// <summary>One time that a package is sold: its own row says when it comes back, as the calendar's do.</summary>
sealed record SalePackage(Occasion Occasion, DesignRow Type)
{
    const int Soon = 86400;

    /// <summary>Those that are sold now, and those of the coming day.</summary>
    public static IEnumerable<SalePackage> Known(DesignTables design, int now) => Calendar.Between(design["sale_packages"], now, now + Soon).Select(occasion => Of(occasion, design));

    public static SalePackage? Find(DesignTables design, int id) => Calendar.Find(design["sale_packages"], id) is { } occasion ? Of(occasion, design) : null;

    static SalePackage Of(Occasion occasion, DesignTables design) => new(occasion, design["sale_packages"][Calendar.Row(occasion)]!);

    public Map Shown => new(Type.Columns) { ["id"] = Occasion.Id, ["start_time"] = Occasion.Start, ["end_time"] = Occasion.End };

    /// <summary>Counts that the player has bought it, and gives its first share.</summary>
    public List<object?> Give(Call call)
    {
        Row mine = call.Me["sale_packages"][Occasion.Id];
        mine.Add("buys", 1);
        (mine["buy_time"], mine["claims"], mine["total_claims"], mine["claim_frequency"]) = (call.World.Now, 1, Type.Int("claim_count"), Type.Int("claim_frequency"));
        return Pay(call);
    }

    public List<object?> Pay(Call call) => Payer.Pay(new(Type["payout"], call.Rules), call);
}
