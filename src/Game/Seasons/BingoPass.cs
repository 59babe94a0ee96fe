namespace Ridar;

/// <summary>The bingo pass of the running season.</summary>
public static partial class BingoPass
{
    /// <summary>The player's row of the premium track that is active, if any.</summary>
    public static VexmorRow? PremiumRow => Game.Me is { } me ? PassTrack.Premium(me) as VexmorRow : null;

    public static bool hasBundlePass => PassTrack.IsBundle(RuleWorld.Instance);

    public static bool CanBeOffered => Features.Of<IOffersPass>().Count > 0;

    public static Task Offer() => Features.Of<IOffersPass>() is [var shop, ..] ? shop.OfferPass() : Task.CompletedTask;

    /// <summary>The running tracks; null when there is no pass.</summary>
    public static PayoutsMilestones? PremiumMilestones => Track(Running.Premium);

    public static PayoutsMilestones? BasicMilestones => Track(Running.Basic);

    static (int Premium, int Basic) Running =>
        IsRunning(Constants.PayoutsMilestones.BingoPassPremiumFTUE) ? (Constants.PayoutsMilestones.BingoPassPremiumFTUE, Constants.PayoutsMilestones.BingoPassFTUE) :
        PassTrack.HasSecondVersion(RuleWorld.Instance) && IsRunning(Constants.PayoutsMilestones.BingoPassPremium2)
            ? (Constants.PayoutsMilestones.BingoPassPremium2, Constants.PayoutsMilestones.BingoPassBasic2) :
        IsRunning(Constants.PayoutsMilestones.BingoPassPremium) ? (Constants.PayoutsMilestones.BingoPassPremium, Constants.PayoutsMilestones.BingoPassBasic) : default;

    static bool IsRunning(int track) => ServerTime.Now < Game.Me!.getRowSet("payouts_milestones").getOrCreate(track).getInt("end_time");

    static PayoutsMilestones? Track(int id) => TypeSelect.Select("payouts_milestones", id) != null ? PayoutsMilestones.Get(id) : null;
}
