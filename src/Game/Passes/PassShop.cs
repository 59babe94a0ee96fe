namespace Ridar;

/// <summary>
/// Stands in a window that sells a pass: until when it runs, all that it gives on the way, and what of it comes next. The window's row says
/// "season" where it sells a season's pass, and which smaller offers stand "beside" its own.
/// </summary>
public sealed class PassShop : Component
{
    const string MorePoints = "A second prize on every step, and {0} more season points.", MorePointsBeside = "+{0} season points";

    /// <summary>So many steps are what comes next.</summary>
    const int Near = 10;

    [Field] ModalShopItem modal;
    [Field] MLDisplay allRewardsMLDisplay;

    /// <summary>With what everybody gets on these steps.</summary>
    [Field] MLDisplay freeMilestoneMLDisplay;
    [Field] Text _description;
    [Field] VuzavoviShopItem? _beside;

    /// <summary>How much more a bingo counts for the season with the smaller offer.</summary>
    [Field] Text? _pointsBeside;

    protected override void Start()
    {
        bool isOfSeason = modal.data!.ContainsKey("season");
        modal.setEndTime(isOfSeason ? Seasons.PassEndTime : BingoPass.PremiumPassEndTime, modal.close);
        if (isOfSeason)
            Show(PayoutsMilestones.Get(Constants.PayoutsMilestones.SeasonPassPremium), PayoutsMilestones.Get(Constants.PayoutsMilestones.SeasonPassBasic));
        else if (BingoPass.PremiumMilestones is { } premium)
            Show(premium, BingoPass.BasicMilestones!);
        if (_beside != null)
            Show(_beside);
        if (isOfSeason && Seasons.SeasonsTRow is { } season)
        {
            _description.Value = new StringLocalized(MorePoints, More(season, _beside == null ? "pass_point_multiplier" : "bundle_pass_point_multiplier")).value;
            _pointsBeside?.Value = _beside!.Object.Active ? new StringLocalized(MorePointsBeside, More(season, "pass_point_multiplier")).value : "";
        }
    }

    static string More(TypeRow season, string factor) => Helpers.Percent(season.getFloat(factor) - 1);

    void Show(PayoutsMilestones premium, PayoutsMilestones basic)
    {
        premium.updateMilestoneTargets();
        basic.updateMilestoneTargets();
        allRewardsMLDisplay.fillDisplay(Sum(premium.milestones));
        PayoutsMilestones.PayoutsMilestone[] next = [.. premium.milestones.Where(milestone => milestone.target >= premium.progress)
            .DefaultIfEmpty(premium.milestones[^1]).Take(Near)]; // the last one comes again
        int last = next[^1].target;
        freeMilestoneMLDisplay.fillDisplay(Sum(next.Concat(basic.milestones.Where(milestone => milestone.target >= premium.progress && milestone.target <= last))));
    }

    void Show(VuzavoviShopItem tile)
    {
        TypeRow? offer = (modal.data!.GetValueOrDefault("beside") as List<object?> ?? []).Select(static id => TypeSelect.Select(Constants.Shop.TypeTableName, Values.Int(id))!)
            .FirstOrDefault(static offer => offer.getVXM("req_ml").canAfford());
        tile.Object.Active = offer != null;
        if (offer == null)
            return;
        tile.setItem(offer, displayIconText: false, small: false);
        tile.setModalPrefabKey(modal.type!.getString("key"));
        Action? release = null;
        tile.onPurchaseBegin += _ => release = modal.interactabilityPause(0);
        tile.onPurchaseComplete += (_, isBought) =>
        {
            release?.Invoke();
            if (isBought)
                modal.close();
        };
    }

    /// <summary>What these steps of a pass give together.</summary>
    public static VexmorMLNode Sum(IEnumerable<PayoutsMilestones.PayoutsMilestone> milestones)
    {
        VexmorMLNode all = VexmorML.Make("[]");
        foreach (PayoutsMilestones.PayoutsMilestone milestone in milestones)
            all.merge(MilestonePayout.Of(RuleWorld.Instance, milestone.milestones.typeRow.id, milestone.typeRow));
        return all;
    }
}
