namespace Ridar;

/// <summary>
/// A place of the game where windows and offers come up that the design has for it (see <see cref="Constants.RollCallLocations"/>):
/// <code>
/// await RollCallLocation.Fire(Constants.RollCallLocations.Teams);
/// </code>
/// </summary>
public sealed class RollCallLocation(int locationId, Action? onComplete = null, object? rollCallObject = null, Action? rollCallFinish = null, Action? rollCallStart = null)
    : RollCallLocationBase(locationId, onComplete, rollCallObject, rollCallFinish, rollCallStart)
{
    /// <summary>Ends when the player has seen what was due there.</summary>
    public static Task Fire(int locationId) => Await.Callback(done => new RollCallLocation(locationId, done).fire());

    protected override RollCall createRollCall(TypeRow row, int locationId) => new RollCallZEMB(row, locationId);

    protected override void fillRollCallQueue(List<string>? typeIdFilter)
    {
        List<string> eligible = [.. (TypeSelect.Select("roll_calls")?.rows ?? []).Where(IsEligible).Select(static row => Values.Text(row.id))];
        typeIdFilter?.RemoveAll(id => !eligible.Contains(id));
        base.fillRollCallQueue(typeIdFilter ?? eligible);
    }

    static bool IsEligible(TypeRow rollCall)
    {
        Map data = rollCall.getJsonDictionary("roll_call_data") ?? [];
        return IsInTime(rollCall) &&
            (!data.ContainsKey("bingo_pass_id") || PassTrack.Running(RuleWorld.Instance).Premium == data.GetValueForKey("bingo_pass_id", 0)) &&
            (data.GetValueForKey("prefab_key", "") != "modal_shop_item_rewarded_ad" || AdPlayer.IsAdPlacementAvaliable(Constants.AdPlacements.RewardedAdLto)) &&
            IsModalAvailable(rollCall);
    }

    /// <summary>Whether it runs now for the player: those that the calendar plans while it says so, those with a duration until that is over.</summary>
    internal static bool IsInTime(TypeRow rollCall)
    {
        VexmorRow mine = Game.Me!.getRowSet("roll_calls").getOrCreate(rollCall.id);
        return rollCall.getBool("requires_scheduler") || rollCall.getString("roll_call_type") == RollCallTypesZEMB.ScheduledLTO
            ? Helpers.IsCurrentTimeBetween(mine.getInt("scheduled_start_time"), mine.getInt("scheduled_end_time"))
            : rollCall.getInt("duration") < 1 || ServerTime.Now <= mine.getInt("end_time");
    }

    /// <summary>Whether the offer that it would open has something to sell to the player.</summary>
    public static bool IsModalAvailable(TypeRow rollCallTRow)
    {
        Map data = rollCallTRow.getJsonDictionary("roll_call_data") ?? [];
        if (!RollCallTypesZEMB.IsOffer(rollCallTRow.getString("roll_call_type")))
        {
            string key = data.GetValueForKey("prefab_key", "");
            return data.GetValueForKey("shop_type", "") switch
            {
                "item" => ModalShopItem.IsAvailable(key),
                "packages" => ModalShopPackages.IsAvailable(key),
                "items" => ModalShopItems.IsAvailable(key),
                "bogo" => ModalShopBOBO.IsAvailable(key),
                "chain" => ModalShopChain.IsAvailable(key),
                "diy" => ModalShopDIY.IsAvailable(key),
                _ => true,
            };
        }
        if (TypeSelect.Select("lto_templates", data.GetValueForKey("lto_template_id", 0)) is not { } template)
            return false;
        int offer = RollCallOffer.ShopIdOf(Game.Me!.getRowSet("roll_calls").get(rollCallTRow.id), template);
        switch (template.getString("lto_type"))
        {
            case "Bundle": return ModalBundleSaleTemplate.IsAvailable(offer);
            case "Chain": return ModalShopChainTemplate.IsAvailable(offer);
            case "DIY": return ModalShopDIY.IsAvailable(offer);
            case "Tiered": return ModalTieredSaleTemplate.IsAvailable(offer);
            case "BOBO" or "BOGX": return ModalShopBOGXTemplate.IsAvailable(offer);
            case var unknown:
                Log.Error($"Shop type {unknown} failed: unknown shop type.");
                return true;
        }
    }
}
