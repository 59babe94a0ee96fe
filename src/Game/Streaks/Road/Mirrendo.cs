namespace Ridar;

/// <summary>
/// The road of prizes that the player walks among others. It is looked for when the player's rows have changed, and remembered
/// otherwise.
/// </summary>
public static class Mirrendo
{
    public delegate void MirrendoStartedDelegate();

    static VexmorRowSet? _rows;
    static (VexmorRow? Road, int Until)? _any, _open;

    static Mirrendo() => Statics.OnReset(static () =>
    {
        (MirrendoStarting, OnMirrendoStarted) = (false, null);
        _rows = null;
        Forget();
    });

    /// <summary>The server is being told that one begins.</summary>
    public static bool MirrendoStarting { get; set; }
    public static event MirrendoStartedDelegate? OnMirrendoStarted;

    public static void HandleMirrendoStarted()
    {
        MirrendoStarting = false;
        OnMirrendoStarted?.Invoke();
    }

    /// <summary>The running road; one whose grand prize was reached counts only when asked for.</summary>
    public static VexmorRow? GetActiveMirrendo(bool skipCompleted)
    {
        if (Game.Me is not { } me || !me.hasRowset(PrizeRoad.RowSet))
            return null;
        if (me.getRowSet(PrizeRoad.RowSet) is var rows && rows != _rows)
        {
            _rows = rows;
            ((IRuleRows)rows).Changed += Forget;
            Forget();
        }
        ref (VexmorRow? Road, int Until)? known = ref skipCompleted ? ref _open : ref _any;
        if (known is not { } found || ServerTime.Now >= found.Until)
            known = found = (VexmorRow?)PrizeRoad.Running(RuleWorld.Instance, skipCompleted) is { } road ? (road, road.getInt("end_time")) : (null, int.MaxValue);
        return found.Road;
    }

    static void Forget() => _any = _open = null;

    public static TypeRow? ActiveShopTypeRow => GetActiveMirrendo(skipCompleted: true)?.type;

    /// <summary>
    /// Something has happened on the road that the player hasn't seen: it has begun, they have come further, or they have fallen. The design may leave
    /// steps without a prize to the icon.
    /// </summary>
    public static bool HasNews => Helpers.settingBool("enable_mirrendo") && GetActiveMirrendo(skipCompleted: true) is { } road &&
        RuleWorld.Instance.IsOpen(road, PrizeRoad.RowSet) &&
        (road.getInt("launch_seen") == 0 || PrizeRoad.HasEnded(road) ||
            (Helpers.settingBool("mirrendo_prizes_only") ? HasPrize : road.getInt("current_streak") != road.getInt("streak_confirmed")));

    /// <summary>The player has come to a prize that they haven't got yet.</summary>
    public static bool HasPrize => GetActiveMirrendo(skipCompleted: true) is { } road && PrizeRoad.HasPrize(RuleWorld.Instance, road);

    public static int GetCurrentStreak() => GetActiveMirrendo(skipCompleted: true)?.getInt("current_streak") ?? 0;

    /// <summary>How many others are still on the road.</summary>
    public static int getCurrentAvatarCount() => GetActiveMirrendo(skipCompleted: false) is { } road ? Walkers(road).Count : 0;

    internal static List<string> Walkers(VexmorRow road) => (road["cached_avatar_ids"] as List<object?> ?? []).ConvertAll(Values.Text);

    /// <summary>The prize at the end of a road.</summary>
    public static TypeRow? GetMirrendoGrandPrizeTypeRow(VexmorRow? road) => road == null ? null : (TypeRow?)PrizeRoad.Last(RuleWorld.Instance, road);

    public static TypeRow? GetMirrendoGrandPrizeTypeRow() => GetMirrendoGrandPrizeTypeRow(GetActiveMirrendo(skipCompleted: true));

    /// <summary>What stands at that step of a road.</summary>
    public static TypeRow? GetMirrendoStreakPayoutRow(VexmorRow? road, int streak) =>
        road == null ? null : (TypeRow?)PrizeRoad.Prizes(RuleWorld.Instance, road).Find(prize => prize.Int("streak_number") == streak);

    public static bool currentStreakHasPrize => GetActiveMirrendo(skipCompleted: true) is { } road && GetMirrendoStreakPayoutRow(road, road.getInt("current_streak")) != null;

    public static VexmorML GetMirrendoGrandPrize() =>
        GetMirrendoGrandPrizeTypeRow()?.getVXM("payout_ml", Helpers.GetEconomyMultiplier("mirrendo_multiplier")) ?? VexmorML.Make("[]");

    /// <summary>The next prize on the player's road; null behind the last one.</summary>
    /// <param name="lastPayoutStreak">Where the one before was.</param>
    public static TypeRow? GetNextMirrendoStreakPayoutRow(out int lastPayoutStreak)
    {
        lastPayoutStreak = 0;
        if (GetActiveMirrendo(skipCompleted: true) is not { } road)
            return null;
        int streak = road.getInt("current_streak");
        foreach (IDesignRow prize in PrizeRoad.Prizes(RuleWorld.Instance, road))
            if (prize.Int("streak_number") > streak)
                return (TypeRow)prize;
            else
                lastPayoutStreak = prize.Int("streak_number");
        return null;
    }

    /// <summary>Rounds with that boost bring the player on.</summary>
    public static bool DoesGameContributeToMirrendo(int boostLevel) => PrizeRoad.Counts(RuleWorld.Instance, GetActiveMirrendo(skipCompleted: true), boostLevel);
}
