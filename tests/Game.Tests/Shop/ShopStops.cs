/*
 * Brings the shop's windows into the states in which they are to be looked at, keyed by the prefab
 * named in Stop. The iterators yield a label while the window stands in that state; the code after
 * a yield runs when the caller asks for the next one. Cleaning up therefore belongs after the
 * yield, and a caller that stops early skips it.
 */
using static Common.Constants;

namespace GameTests;

static class ShopStops
{
    [Stop("modal_shop")]
    static IEnumerable<string> Tabs(Play play)
    {
        // The amount of this currency is a point in time, here two hours ahead, and not a count.
        Give.Cell(play, "currencies", Currencies.DaubHighlighter, "amount", ServerTime.Now + 7200);
        Give.Cell(play, "event_bingo_groups", EventBingoRoomGroups.Corvadi, "end_time", ServerTime.Now + 100000);
        Give.Cell(play, "event_bingo_groups", EventBingoRoomGroups.Corvadi, "theme", 9);
        foreach (TypeRow tab in TypeSelect.Select("modal_shop_tabs")!.rows)
        {
            ModalShop.Make(shop => shop.initStartTab(tab.id, 0));
            play.Host.Run(2);
            yield return tab.getString("display_name");
            // The window must be gone before the next tab opens its own.
            MonoModal.OpenModals[^1].Object.Destroy();
        }
    }

    [Stop("modal_backstage_pass")]
    static IEnumerable<string> Backstage(Play play)
    {
        // The pass expires by day number, so the seconds are divided by 86400 first; this one has
        // five days left.
        Give.Cell(play, "backstage_passes", 1, "expire_day", ServerTime.Now / 86400 + 5);
        ModalBackstagePass.Make();
        play.Host.Run(2);
        yield return "mine";
        Give.Cell(play, "backstage_passes", 1, "expire_day", 0); // or it couldn't be bought
    }

    [Stop("modal_roll_call_carousel")]
    static void Carousel(Play play) => play.Host.Tap(MonoModal.OpenModals[0].Object.GetAllBelow<VuzavoviCarouselItem>().First(static item => item.Object.IsLive).Object);

    [Stop("modal_shop_diy")]
    static IEnumerable<string> OwnBundle(Play play, string key)
    {
        MonoModal.Make(null, key);
        play.Host.Run(2);
        yield return "buy";
        play.Host.Tap(MonoModal.OpenModals[^1].Object.GetBelow<VuzavoviShopDIYSelected>()!.Object);
        play.Host.Run(1);
        yield return "choose";
    }

    [Stop("modal_not_enough")]
    static void NotEnough(Play play)
    {
        // 9260 of the 9500 coins asked for leaves the player 240 short.
        Give.Cell(play, "currencies", 1, "amount", 9260);
        ModalNotEnough.Make(VexmorML.Make("""[{"type": "cell", "rowSet": "currencies", "rowKey": "1", "column": "amount", "operator": ">=", "target": 9500}]"""));
    }

    /// <summary>As they come up by themselves.</summary>
    [Stop("modal_bundle_sale_template")]
    [Stop("modal_tiered_sale_template")]
    [Stop("modal_shop_bobo_template")]
    [Stop("modal_shop_bogx_template")]
    [Stop("modal_shop_chain_template")]
    static IEnumerable<string> Offers(Play play, string key)
    {
        foreach (TypeRow offer in TypeSelect.Select("roll_calls")!.rows)
        {
            Map data = offer.getJsonDictionary("roll_call_data") ?? [];
            // Passes over offers drawn with another template. A roll call without data gives an
            // empty map and thus template id 0.
            if (TypeSelect.Select("lto_templates", data.GetValueForKey("lto_template_id", 0))?.getString("prefab_key") != key)
                continue;
            MonoModal.Make(window => ((IRollCallModal)window).setRollCallData(offer.id, new(data), RollCallLocations.Carousel), key);
            play.Host.Run(2.5f);
            yield return $"{offer.id}";
            MonoModal.OpenModals[^1].Object.Destroy();
        }
    }
}
