namespace Ridar;

/// <summary>Counts all power-ups of the player's, also those that a payout has yet to draw.</summary>
public sealed class SharedInventoryPowerups : SharedInventoryVexmorRowSet
{
    const string PowerUps = "power_ups";

    public override bool checkML(VexmorML ml, out long tokenValue)
    {
        foreach (VexmorML token in Tokens(ml))
            if (token is VexmorMLLeafPayoutsRandom random && Draws(TypeSelect.Select("payouts_random", random.payoutRandomId)?.getString("type_table")))
            {
                tokenValue = (long)Math.Round(random.target());
                return true;
            }
        return base.checkML(ml, out tokenValue);
    }

    /// <summary>The power-ups themselves, or payouts that each give some.</summary>
    static bool Draws(string? table) => table == PowerUps || table != null && TypeSelect.Select(table)?.first is { } payout && payout.hasColumn("payout_ml") &&
        payout.getVXM("payout_ml").tokens is [VexmorMLLeafCell { rowSet: PowerUps }, ..];
}
