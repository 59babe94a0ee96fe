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
                !(skipCompleted && GetMirrendoGrandPrizeTypeRow(row) is { } last && row.getInt("streak_confirmed") >= last.getInt("streak_number")))
                return row;
        return null;
    }

    public static int GetCurrentStreak() => GetActiveMirrendo(skipCompleted: true)?.getInt("current_streak") ?? 0;

    /// <summary>The prize at the end of a road.</summary>
    public static TypeRow? GetMirrendoGrandPrizeTypeRow(VexmorRow? road) => Prizes(road) is [.., var last] ? last : null;

    public static VexmorML GetMirrendoGrandPrize()
    {
        if (GetMirrendoGrandPrizeTypeRow(GetActiveMirrendo(skipCompleted: true)) is not { } prize)
            return VexmorML.Make("[]");
        VexmorMLNode payout = prize.getVXM("payout_ml");
        payout.multiplyBy(Helpers.GetEconomyMultiplier("mirrendo_multiplier"));
        return payout;
    }

    /// <summary>The next prize on the player's road; null behind the last one.</summary>
    /// <param name="lastPayoutStreak">Where the one before was.</param>
    public static TypeRow? GetNextMirrendoStreakPayoutRow(out int lastPayoutStreak)
    {
        lastPayoutStreak = 0;
        int streak = GetCurrentStreak();
        foreach (TypeRow prize in Prizes(GetActiveMirrendo(skipCompleted: true)))
            if (prize.getInt("streak_number") > streak)
                return prize;
            else
                lastPayoutStreak = prize.getInt("streak_number");
        return null;
    }

    /// <summary>Rounds with that boost bring the player on. The more the player has opened, the higher it must be.</summary>
    public static bool DoesGameContributeToMirrendo(int boostLevel)
    {
        const int conditions = 4, highest = 4;
        if (GetActiveMirrendo(skipCompleted: true) is not { } road || road.type?.getVXM("req_ml").canAfford() != true || road.getInt("current_streak") < road.getInt("previous_streak") ||
            GetMirrendoGrandPrizeTypeRow(road) is { } last && road.getInt("current_streak") >= last.getInt("streak_number"))
            return false;
        int met = conditions;
        while (met > 0 && TypeSelect.Select("naming_service", met)?.getVXM("value").canAfford() != true)
            met--;
        return boostLevel >= Math.Min(met + 1, highest);
    }

    /// <summary>What stands along a road, from its beginning.</summary>
    static List<TypeRow> Prizes(VexmorRow? road) => road != null && TypeSelect.Select("mirrendo_timelines", road.getInt("current_timeline_id")) is { } timeline
        ? TypeSelect.Select("mirrendo_payouts")?.where("group_id", "=", timeline.getInt("payout_group")).sort("streak_number", false) ?? [] : [];
}
