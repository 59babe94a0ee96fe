namespace Common;

/// <summary>A table of payouts of which one is drawn by chance.</summary>
public static class RandomPayout
{
    public static string Table(IDesignRow random) => Values.Text(random.Value("type_table"));

    /// <summary>The column with the chances.</summary>
    public static string Weight(IDesignRow random) => Values.Text(random.Value("weight_column")) is { Length: > 0 } named ? named : "weight";

    /// <summary>Whether the player can still get that one: -1 is without end.</summary>
    public static bool IsOpen(IRuleWorld world, IDesignRow payout, IRuleRow mine) =>
        payout.Int("max_payouts") is var most && (most == -1 || Values.IntOrZero(mine.Value("claims")) < most) && payout.Rule("req_ml", world).canAfford();
}
