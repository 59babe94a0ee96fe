namespace Ridar;

/// <summary>The bingo pass of the running season.</summary>
public static partial class BingoPass
{
    /// <summary>The player's row of the premium track that is active, if any.</summary>
    public static VexmorRow? PremiumRow
    {
        get
        {
            foreach (VexmorRow row in Game.Me?["payouts_milestones"] ?? Enumerable.Empty<VexmorRow>())
                if (row.getInt("premium_active") == 1)
                    return row;
            return null;
        }
    }
}
