namespace Ridar;

/// <summary>The road of prizes that is running for the player.</summary>
public static partial class Mirrendo
{
    /// <summary>The running road; one whose grand prize was reached counts only when asked for.</summary>
    public static VexmorRow? GetActiveMirrendo(bool skipCompleted)
    {
        if (Game.Me is not { } me || !me.hasRowset("mirrendo"))
            return null;
        foreach (VexmorRow row in me.getRowSet("mirrendo"))
            if (row.getInt("end_time") > ServerTime.Now && (row.getInt("streak_confirmed") != 0 || row.getInt("previous_streak") <= 0) &&
                !(skipCompleted && GrandPrizeStreak(row) is > 0 and var last && row.getInt("streak_confirmed") >= last))
                return row;
        return null;
    }

    static int GrandPrizeStreak(VexmorRow row) => TypeSelect.Select("mirrendo_grand_prizes", row.getInt("grand_prize"))?.getInt("streak_number") ?? 0;
}
