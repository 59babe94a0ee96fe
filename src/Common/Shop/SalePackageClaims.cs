namespace Common;

/// <summary>Packages that pay several times.</summary>
public static class SalePackageClaims
{
    /// <summary>How often one has paid, or could have, since it was bought: at once, and then every so many seconds. What nobody took stays due.</summary>
    public static int Due(IRuleRow package, int now)
    {
        int total = Int("total_claims"), every = Int("claim_frequency");
        return total <= 1 || every <= 0 ? total : Math.Min(total, (now - Int("buy_time")) / every + 1);

        int Int(string column) => Values.IntOrZero(package.Value(column));
    }
}
