namespace Common;

/// <summary>
/// Whoever has the whole album begins it anew. Its sets pay something else then, and something else again each time after that, if there
/// is such a thing.
/// </summary>
public static class AlbumPayout
{
    /// <summary>The column of a set that says what it pays.</summary>
    public static string OfSet(IDesignRow set, int timesComplete) => Choose(set, timesComplete, "payout_ml", "prestige_payout_ml", "prestige_loop_payout_ml");

    /// <summary>The column of a season's theme that says what the whole album pays.</summary>
    public static string OfSeason(IDesignRow theme, int timesComplete) =>
        Choose(theme, timesComplete, "payout_season_complete", "payout_season_prestige_complete", "payout_season_prestige_loop");

    static string Choose(IDesignRow row, int times, string first, string second, string further) =>
        times == 0 ? first : times == 1 || row.Value(further) is not List<object?> { Count: > 0 } ? second : further;
}
