namespace Ridar;

/// <summary>
/// The bingo streak: won rounds in a row, each of which lets the next ones begin with a bonus more. The server counts them; here is
/// what it has counted, and what that means.
/// </summary>
public static class BingoStreaks
{
    public const int BingoStreaksSchedulerThread = 16, LargeCartId = 4, FireCardStreakBonusId = StreakBonuses.FireCard, CardItemSuperChargerId = StreakBonuses.DoubleItems;

    const int First = Constants.Tutorial.BingoStreaks.ftueBingoStreakID, AlternativeGroup = 2, PregameTrack = 15;
    const string Completed = "bingo_streak_ftue_completed";

    /// <summary>What the streak's box does in the room, by the length of the streak.</summary>
    public static class AnimKeys
    {
        public const string StreakOfOne = "default", StreakOfTwo = "small", StreakOfThree = "medium", StreakOfFour = "large",
            StreakOfOneAlt = "default_2", StreakOfTwoAlt = "small_2", StreakOfThreeAlt = "medium_2",
            BeeTindrelGameIntroAnim = "large_2_Bee", FlowerTindrelGameIntroAnim = "large_2_Flower", HoneyTindrelGameIntroAnim = "large_2_Honey", AltStreakPrefix = "2_";
    }

    /// <summary>The streak that runs; null when there is none.</summary>
    public static VexmorRow? BingoStreaksPRow => getActiveBingoStreakVexmorRow();
    public static TypeRow? BingoStreaksTRow => BingoStreaksPRow?.type;

    /// <summary>The one that players have before all others.</summary>
    public static TypeRow? BingoStreaksFtueTRow => TypeSelect.Select(StreakBonuses.RowSet, First);
    public static TypeRow? DoubleCoinTRow => TypeSelect.Select(StreakBonuses.Table, StreakBonuses.DoubleCoins);

    public static VexmorRow? getActiveBingoStreakVexmorRow() => Helpers.RunningRow(StreakBonuses.RowSet);

    public static bool checkActiveBingoStreaksEvent() => BingoStreaksPRow != null;

    public static int getCurrentlyRunningBingoStreak() => BingoStreaksPRow?.getInt("id") ?? 0;

    /// <summary>The look with another set of bonuses.</summary>
    public static bool useAltPowerUps => UsesAltPowerUps(RuleWorld.Instance);

    public static bool UsesAltPowerUps(RuleWorld world) => world.Running(StreakBonuses.RowSet)?.Int("group") == AlternativeGroup;

    /// <summary>What the running one earns, game by game.</summary>
    public static List<int> BonusesOrder => BingoStreaksPRow is { } streak ? StreakBonuses.Order(streak) : [];

    /// <summary>How many bonuses there are to earn.</summary>
    public static int MaxStreak => BonusesOrder.Count;

    public static int getCurrentStreak() => Capped("current_streak");

    /// <summary>How long it was when the player last looked.</summary>
    public static int getStreaksConfirmed() => Capped("streak_confirmed");

    static int Capped(string column) => BingoStreaksPRow is { } streak ? Math.Min(streak.getInt(column), StreakBonuses.Order(streak).Count) : 0;

    public static bool maxStreakReached() => BingoStreaksPRow is { } streak && streak.getInt("current_streak") >= StreakBonuses.Order(streak).Count;

    /// <summary>Rounds with that boost count.</summary>
    public static bool doesGameContributeToStreak(int boostLevel) => StreakBonuses.Counts(RuleWorld.Instance, boostLevel);

    /// <summary>Every room counts, so none of them says so.</summary>
    public static bool availableOnAllBoosts() => BingoStreaksPRow != null && StreakBonuses.CountEverywhere(RuleWorld.Instance);

    /// <summary>All that rounds begin with at this point of the streak, or another one.</summary>
    public static VexmorML getStreakStartBonusesAsML(int? streak = null)
    {
        VexmorMLNode all = VexmorML.Make("[]");
        foreach (int id in BonusesOrder.Take(streak ?? getCurrentStreak()))
            if (TypeSelect.Select(StreakBonuses.Table, id) is { } bonus)
                all.merge(bonus.getVXM("payout"));
        return all;
    }

    /// <summary>It is new, and the player may take part.</summary>
    public static bool hasNotSeenLaunchIntro => BingoStreaksPRow is { } streak && streak.getInt("launch_seen") == 0 && RuleWorld.Instance.IsOpen(streak, StreakBonuses.RowSet);

    /// <summary>What the other look is about, by the theme of the milestone track.</summary>
    public static string? AlternativeTheme =>
        TypeSelect.Select("pregame_milestone_themes", Game.Me!.getRowSet("payouts_milestones").getOrCreate(PregameTrack).getInt("theme"))?.getString("bingo_streaks_anim");

    public static string GetAnimPostFix => "_" + AlternativeTheme;

    /// <summary>The player's first streak is over, with or without them.</summary>
    public static bool HadFirst => Game.Me!.personal.getInt(Completed) == 1;

    /// <summary>Streaks are open to the player, who never had one.</summary>
    public static bool IsFirstDue => !HadFirst && FirstEnd == 0 && BingoStreaksFtueTRow?.getVXM("req_ml").canAfford() == true;

    static int FirstEnd => Game.Me!.getRowSet(StreakBonuses.RowSet).get(First)?.getInt("end_time") ?? 0;

    /// <summary>Begins the player's first streak.</summary>
    public static async void CheckForStreaksUnlock(Action? callback)
    {
        ServerRequest reply = await new Server.BingoStreaksFtueStart();
        if (reply.wasSuccessful)
            BingoStreakTimes.TellStart(BingoStreaksPRow?.getInt("end_time") ?? 0);
        callback?.Invoke();
    }

    /// <summary>Ends the first streak when its time is over.</summary>
    public static async void CheckFTUEStreakEnd(Action? callback = null)
    {
        if (!HadFirst && FirstEnd is > 0 and var end && end < ServerTime.Now)
            await new Server.BingoStreaksFtueEnd();
        callback?.Invoke();
    }
}
