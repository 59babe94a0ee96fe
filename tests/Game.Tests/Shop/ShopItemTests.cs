/*
 * Follows purchases from the tile or card the player taps to the amounts that arrive. Place builds
 * one shop tile in a bare scene, and the tests then tap it, answer the windows that open, and
 * compare the player's rows before and after. The tile reports its end through onPurchaseComplete,
 * which the tests wait for before they look at the result. One test covers offers paid in gems,
 * which ShopTray lays out and which need no store window.
 */
namespace GameTests;

public class ShopItemTests
{
    const int Sack = 3;

    static int Amount(int currency) => Game.Me!.getRowSet("currencies").getOrCreate(currency).getInt("amount");

    static string Text(VuzavoviShopItem item, string path) => item.Object.Find(path)!.Get<Text>()!.Value;

    /// <summary>
    /// The layers and the store have to be ready before the tile gets its item, and the half second
    /// lets it settle before a test reads its texts.
    /// </summary>
    static VuzavoviShopItem Place(Play play, bool asText = true)
    {
        play.MakeLayers();
        play.Ask(done => PublishingIAP.Initialize(done));
        var item = Template.Create("shop/VuzavoviShopItem", Scene.Root).Get<VuzavoviShopItem>()!;
        item.setModalPrefabKey("modal_shop");
        item.setItem(TypeSelect.Select("shop_items", Sack)!, asText, small: false);
        play.Host.Run(0.5f);
        return item;
    }

    /// <summary>With and without a sale, a VIP tier, and an earlier purchase.</summary>
    [Theory]
    [InlineData(false, 0, false, 2500, 9)]
    [InlineData(true, 0, false, 3750, 9)]
    [InlineData(true, 2, true, 4500, 0)]
    public void What_a_tile_promises_is_paid_once(bool sale, int tier, bool known, int coins, int gems)
    {
        using Play play = new(Design.With(
            ("vip_tiers", "{\"sort_order\": \"int\", \"token_bonus_shop\": \"number\"}\n{\"id\": 2, \"sort_order\": 2, \"token_bonus_shop\": 1.2}"),
            ("new_player", string.Join('\n', Design.Row(90, "users", "", $$"""{"vip_tier_id": {{tier}}}"""),
                Design.Row(91, "sales", "1", $$"""{"start_time": 1, "end_time": {{(sale ? 2_000_000_000 : 2)}}}"""),
                Design.Row(92, "shop_items", "3", $$"""{"first_purchase_last_claim": {{(known ? 1 : 0)}}}""")))));
        // The sack pays 2500 coins. A sale makes that 3750, and the bonus of 1.2 for the VIP tier
        // makes it 4500. The 9 gems belong to the first purchase, so a player who has claimed it
        // gets none.
        VuzavoviShopItem item = Place(play);
        // The amount stands in a different node during a sale, and its thousands separators must
        // go before it can be parsed.
        Assert.Equal(coins, int.Parse(Text(item, sale ? "tile/payout/StatePayoutDisplaySale/amount" : "tile/payout/StatePayoutDisplayText/amount").Replace(",", "")));
        Assert.Equal((sale, gems > 0), (item.Object.Find("tile/tag")!.IsLive, item.Object.Find("tile/first")!.IsLive));
        if (sale)
        {
            int usual = Promise.NumberAt(item.Object.Find("tile/payout/StatePayoutDisplaySale/usual")!);
            // The usual amount already contains the VIP bonus: 3000 * 150 / 100 = 4500 for tier 2,
            // and 2500 * 150 / 100 = 3750 without one.
            Assert.Equal(coins, usual * (100 + Promise.NumberAt(item.Object.Find("tile/tag")!)) / 100); // "50% more"
        }
        (int coinsBefore, int gemsBefore, int ends) = (Amount(1), Amount(27), 0);
        // Success counts 1 and failure 100, so a total of 1 means one success and no failure,
        // while 2 would be a purchase that was reported twice.
        item.onPurchaseComplete += (_, success) => ends += success ? 1 : 100;
        play.Host.Tap(item.Object.Find("tile/buy")!);
        // The pattern looks at the last window in the list, which is the topmost one.
        play.Host.Until(static () => MonoModal.OpenModals is [.., ModalInPlaceOf]);
        play.Host.Run(1);
        item.tapBuy(); // a second tap buys no second one
        play.Host.Tap(MonoModal.OpenModals[^1].Object.Find("panel/paper/first")!);
        play.Host.Until(static () => MonoModal.OpenModals is [.., ModalItemsReceived]);
        ((ModalItemsReceived)MonoModal.OpenModals[^1]).tapClaim();
        play.Host.Until(() => ends != 0);
        // The row must have gained just what the tile promised, in spite of the second tap.
        Assert.Equal((coinsBefore + coins, gemsBefore + gems, 1), (Amount(1), Amount(27), ends));
        Assert.IsType<VuzavoviShopItem.StateIdle>(item.state);
        Assert.Equal(1, Game.Me!.getRowSet("iaps").getOrCreate(13).getInt("uses"));
        Assert.False(item.hasFirstPurchaseBanner());
        // Claims once more without a new purchase, which has to be refused.
        play.Ask(done => item.shopItemExchange.claim(null, reply =>
        {
            Assert.False(reply.wasSuccessful); // the purchase is used up
            done();
        }));
    }

    /// <summary>The first moves to the end, and then the second of those that stand there now to the front.</summary>
    [Fact]
    public void Offers_that_cost_things_stand_where_their_moves_lead()
    {
        using Play play = new(Give.Allow(Design.With(("shop_items", string.Join('\n', Enumerable.Range(1, 3).Select(static i => $$"""
            {"like": 602, "id": {{900 + i}}, "name": "{{i}}", "pricing": "VXM", "priority": {{9 - i}}, "display_content": {"name": "{{i}}"},
            "cost": [{{Design.Cell("currencies", 27, ">=", i)}}], "payout": [{{Design.Coins(100 * i)}}]}
            """))))));
        play.MakeLayers();
        Give.Cell(play, "currencies", 27, "amount", 10);
        SceneObject tray = Scene.Add("tray");
        // The indexes count positions at the time of the move. From 901, 902, 903 the first
        // override leads to 902, 903, 901; the second then takes 903 from position 1 to the front,
        // giving 903, 902, 901.
        tray.Add<ShopTray>().process(Json.ParseMap("""
            {"_shop_items": [901, 902, 903], "_prefab": "shop/OfferCard", "_overrides": [{"_override_index": 0, "_index": 2}, {"_override_index": 1, "_index": 0}]}
            """));
        Assert.Equal(["3", "2", "1"], tray.Children.Select(static offer => offer.Find("name")!.Get<Text>()!.Value));
        int coins = Amount(1);
        tray.Children[0].GetBelow<ShopItemButtonMachine>()!.tapBuy();
        play.Take();
        // The front card is offer 903, which costs 3 gems and pays 300 coins, so 7 of the 10 gems
        // are left.
        Assert.Equal((coins + 300, 7), (Amount(1), Amount(27)));
    }

    /// <summary>
    /// The server refuses IAPInitiate, so the purchase ends before there is anything to pay. The
    /// player reads a message instead, and the tile still has to report its end once that is
    /// closed.
    /// </summary>
    [Fact]
    public void An_offer_that_is_over_says_so_and_the_store_never_opens()
    {
        using Play play = new(static options => options with { Refuses = static command => command == "IAPInitiate" });
        VuzavoviShopItem item = Place(play);
        // Null means that nothing was reported yet, which keeps a reported failure apart from no
        // answer.
        bool? ended = null;
        item.onPurchaseComplete += (_, success) => ended = success;
        play.Host.Tap(item.Object.Find("tile/buy")!);
        play.Host.Until(static () => MonoModal.OpenModals.OfType<ModalMessage>().Any());
        // Gives a store window time to appear, so that its absence at the end means something.
        play.Host.Run(1);
        Assert.Equal("This offer is over.", MonoModal.OpenModals.OfType<ModalMessage>().Single().Object.Find("panel/message")!.Get<Text>()!.Value);
        MonoModal.OpenModals[^1].close();
        play.Host.Until(() => ended != null);
        Assert.Equal((false, 0), (ended, MonoModal.OpenModals.OfType<ModalInPlaceOf>().Count()));
    }

    [Fact]
    public void Who_doesnt_buy_can_try_again()
    {
        using Play play = new();
        VuzavoviShopItem item = Place(play, asText: false);
        bool? ended = null;
        item.onPurchaseComplete += (_, success) => ended = success;
        play.Host.Tap(item.Object.Find("tile/buy")!);
        play.Host.Until(static () => MonoModal.OpenModals is [.., ModalInPlaceOf]);
        play.Host.Run(1);
        // Going back in the store window is how the player declines. The tile must report false,
        // leave no window behind and return to StateIdle, from where it can be tapped again.
        MonoModal.OpenModals[^1].processBackInput();
        play.Host.Until(() => ended != null);
        play.Host.Run(1);
        Assert.Equal((false, 0), (ended, MonoModal.OpenModals.Count));
        Assert.IsType<VuzavoviShopItem.StateIdle>(item.state);
    }
}
