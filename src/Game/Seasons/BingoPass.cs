namespace Ridar;

/// <summary>
/// The bingo pass that runs for the player; when none does, the one that ended last. What it is, and which of the three kinds, stands in
/// <see cref="PassTrack"/>, since the server must know it alike.
/// </summary>
public static class BingoPass
{
    const string Tracks = "payouts_milestones";

    /// <summary>Whether there are three in a row, which can be bought together.</summary>
    public static bool UseBingoPassV2 => PassTrack.HasSecondVersion(RuleWorld.Instance);

    /// <summary>The premium track; 0 when there never was a pass.</summary>
    public static int activePremiumPassId => Pair.Premium;

    /// <summary>Null when there never was a pass.</summary>
    public static PayoutsMilestones? PremiumMilestones => Track(Pair.Premium);
    public static PayoutsMilestones? BasicMilestones => Track(Pair.Basic);
    public static VexmorRow? PremiumRow => Row(Pair.Premium);

    /// <summary>Of one of three in a row, the end of that one.</summary>
    public static int PremiumPassEndTime => PremiumRow is { } row ? getEndTime(row) : 0;

    public static bool IsRunning => PassTrack.Running(RuleWorld.Instance).Premium > 0;

    /// <summary>One runs, and nothing has to end before it.</summary>
    public static bool IsReady => IsRunning && !IsFirstOver && PassTrack.NextInARow(RuleWorld.Instance) == 0;

    public static bool hasBundlePass => PassTrack.IsBundle(RuleWorld.Instance);

    public static bool CanBeOffered => Features.Of<IOffersPass>().Any(static shop => shop.CanOfferPass);

    /// <summary>Whether the shop has the classic pass for the player, who can buy it or has it.</summary>
    public static bool bingoPassPurchaseableOrActive =>
        IsSoldOrOwned(Constants.ExchangeNodeIds.ShopItems.BingoPass, Constants.PayoutsMilestones.BingoPassPremium, "premium_active");

    /// <summary>The same for the first one.</summary>
    public static bool bingoPassFtuePurchaseableOrActive =>
        IsSoldOrOwned(Constants.ExchangeNodeIds.ShopItems.BingoPassFTUE, Constants.PayoutsMilestones.BingoPassPremiumFTUE, "premium_active");

    /// <summary>The same for three in a row.</summary>
    public static bool bingoPassPackPurchaseableOrActive =>
        IsSoldOrOwned(Constants.ExchangeNodeIds.ShopItems.BingoPassPack, Constants.PayoutsMilestones.BingoPassPremium2, "has_bundle_pass");

    static (int Premium, int Basic) Pair =>
        Game.Me == null ? default :
        PassTrack.Running(RuleWorld.Instance) is { Premium: > 0 } running ? running :
        PassTrack.Pairs.Where(static pair => Row(pair.Premium)!.getInt("end_time") > 0).OrderBy(static pair => Row(pair.Premium)!.getInt("end_time")).LastOrDefault();

    public static Task Offer() => Features.Of<IOffersPass>() is [var shop, ..] ? shop.OfferPass() : Task.CompletedTask;

    /// <summary>When the pass ends that a premium track's row is about.</summary>
    public static int getEndTime(VexmorRow row) => PassTrack.EndTime(row, ServerTime.Now);

    /// <summary>Goes on to the next of three in a row, when it is time.</summary>
    public static async Task TryRolloverGoldenPass()
    {
        if (UseBingoPassV2 && PassTrack.NextInARow(RuleWorld.Instance) is > 0 and var next)
            await new Server.PassRollover(next);
    }

    /// <summary>The time of the player's first pass is over, and its points still count.</summary>
    static bool IsFirstOver => Row(Constants.PayoutsMilestones.BingoPassPremiumFTUE) is { } first && first.getInt("runs") == 1 && first.getInt("end_time") <= ServerTime.Now;

    /// <summary>Ends the player's first pass, when its time is over.</summary>
    public static async Task CheckFTUEGoldenPassEnd()
    {
        if (IsFirstOver)
            await new Server.PassNewUserEnd();
    }

    /// <summary>All that can have ended or begun since the player looked last.</summary>
    public static async Task Sync()
    {
        await LiveOpsSync.syncAll();
        await TryRolloverGoldenPass();
        await CheckFTUEGoldenPassEnd();
    }

    static bool IsSoldOrOwned(int shopItem, int track, string column) =>
        TypeSelect.Select(Constants.Shop.TypeTableName, shopItem)?.getVXM("req_ml").canAfford() == true ||
        Row(track) is { } row && row.getInt(column) >= 1 && ServerTime.Now < row.getInt("end_time");

    static PayoutsMilestones? Track(int id) => id > 0 ? PayoutsMilestones.Get(id) : null;

    static VexmorRow? Row(int track) => track > 0 ? Game.Me!.getRowSet(Tracks).getOrCreate(track) : null;
}
