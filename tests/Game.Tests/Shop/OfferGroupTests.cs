/*
 * Tests windows that hold several offers at once: a purchase with free gifts, sizes of one sale,
 * chains, and a bundle the player fills. Open starts a Play whose design contains the roll call
 * and its offers, and returns it with the window; the caller has to dispose that Play. Take then
 * gets one item, paid or free, and the tests compare amounts from before and after. Each Play is
 * asked for PublishingIAP.Initialize before a window that sells is opened. One test ends its Play
 * and starts another on the same folder, so what the second knows comes from disk.
 */
namespace GameTests;

/// <summary>Several offers in one window.</summary>
public class OfferGroupTests
{
    /// <summary>
    /// Reads the player of the running Play at the moment of the call. A row the player never had
    /// is created, so the amount can be asked for before anything was won.
    /// </summary>
    static int Amount(string set, int key) => Game.Me!.getRowSet(set).getOrCreate(key).getInt("amount");

    /// <summary>While a roll call offers that group.</summary>
    static (Play, ModalOfferGroup) Open(string window, int rollCall, int shopData, string set, IEnumerable<int> offers, int theme = 2, int mostTimes = 1)
    {
        // The roll call has row id 800 and the offers count on from 801, so offers 3 to 6 get 801
        // to 804 and no id is used twice. They end at the same second as the roll call, which lets
        // a single jump of the clock end all of it.
        Play play = new(Design.With(("new_player", string.Join('\n', [
            Design.Row(800, "roll_calls", Values.Text(rollCall),
                $$"""{"shop_data_id": {{shopData}}, "theme_id": {{theme}}, "scheduled_start_time": 1, "scheduled_end_time": 2000000000}"""),
            .. offers.Select((id, i) => Design.Row(801 + i, set, Values.Text(id), """{"offer_end": 2000000000}"""))]))));
        play.MakeLayers();
        play.Ask(done => PublishingIAP.Initialize(done));
        // Changes the loaded design, so it has to happen after the Play has started and before the
        // window reads its offers. With 1 an offer is gone once it is taken; with 2 it could be
        // had again.
        foreach (int offer in offers)
            TypeSelect.Select(set, offer)!.columns["max_exchanges"] = mostTimes;
        MonoModal.Make<ModalOfferGroup>(group => group.setRollCallData(rollCall, [], 1), window);
        play.Host.Run(2);
        return (play, (ModalOfferGroup)MonoModal.OpenModals[^1]);
    }

    /// <summary>What was paid for is shown in a window of its own; what is free rises from the offer.</summary>
    static void Take(Play play, VuzavoviShopItem item, bool pays)
    {
        // Some windows have the button inside a tile and others directly in the item, so both
        // places are tried.
        play.Host.Tap(item.Object.Find("tile/buy") ?? item.Object.Find("buy")!);
        if (pays)
        {
            // The payment window has to be the topmost, as the tap below goes to the last window
            // in the list.
            play.Host.Until(static () => MonoModal.OpenModals is [.., ModalInPlaceOf]);
            play.Host.Run(1);
            play.Host.Tap(MonoModal.OpenModals[^1].Object.Find("panel/paper/first")!);
            play.Take();
        }
        else
        {
            // Nothing is opened for a free item: copies of its goods appear under "risen", and the
            // group's window must remain the only one.
            play.Host.Until(() => item.Object.Find("risen")!.Children.Count > 1);
            Assert.Single(MonoModal.OpenModals);
            play.Host.DrawsEvery = 1;
            // A copy that lost its size would rise unseen, so each must be more than 10 wide and
            // high.
            Assert.All(item.Object.Find("risen")!.Children, static copy => Assert.True(copy.Size is { X: > 10, Y: > 10 }, $"'{copy.Name}' rises with a size of {copy.Size}."));
        }
        play.Host.Run(2);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void One_is_bought_and_the_others_come_free_one_after_the_other(bool endsInBetween)
    {
        const int day = 2; // Ridar's generous one
        (Play made, ModalOfferGroup window) = Open("modal_shop_bogx_template", 13, 612, "shop_chain_items", [3, 4, 5, 6]);
        using Play play = made;
        VuzavoviShopItemBOGX[] items = [.. window.Object.GetAllBelow<VuzavoviShopItemBOGX>()];
        // Only the item that costs money can be tapped at first. Each one taken then opens the one
        // after it.
        Assert.Equal([true, false, false, false], items.Select(static item => item.buyButton.Interactable));
        Assert.Equal(2, Promise.NumberAt(window.Object.GetBelow<VuzavoviLTOPurchaseTracker>()!.Object));
        int gems = Amount("currencies", 27);
        Take(play, items[0], pays: true);
        if (endsInBetween)
        {
            // Jumps to 60 seconds after the end that Open gave the offers. The purchase was made
            // before that, so the free items must still be there, not greyed, although the window
            // says it's over.
            play.Host.Step(2000000060 - ServerTime.Now);
            play.Host.Run(1);
            Assert.Contains("It's over", Words.Of(window.Object));
            Assert.DoesNotContain(items, static item => item.Get<Group>() is { Grey: > 0 });
        }
        Assert.Equal([true, true, false, false], items.Select(static item => item.buyButton.Interactable));
        Take(play, items[1], pays: false);
        Assert.Equal(gems + 30, Amount("currencies", 27));
        Assert.True(items[2].buyButton.Interactable);
        Take(play, items[2], pays: false);
        Assert.Equal([true, true, true, false], items.Select(static item => item.isClaimed));
        Take(play, items[3], pays: false);
        // Taking the last gift closes the window without a tap.
        play.Host.Until(() => !Exists(window));
        // It can be had twice: the second time begins with paying again.
        Assert.Equal(1, Game.Me!.getRowSet("shop_chain_categories").getOrCreate(day).getInt("claims"));
        // A full round leaves the first item open for a second purchase, but only while the offer
        // runs. When it ended in between, none of the four can be had.
        Assert.Equal([!endsInBetween, false, false, false],
            Exchanges.Get(Constants.ExchangeIds.ShopChainCategories).getNode(day)!.children.Select(static offer => offer.isExchangeable()));
    }

    /// <summary>It was paid in the last seconds of the offer. Then the second one is taken in the window, or the program ends before that.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_comes_free_with_a_purchase_comes_also_after_the_offer(bool isClosed)
    {
        // Both Plays use this folder, so it is made outside of them and deleted after both are
        // disposed.
        string folder = Directory.CreateTempSubdirectory().FullName;
        int gems, wilds;
        using (Play play = new(Design.With(("new_player", string.Join('\n', [
            Design.Row(800, "roll_calls", "12", $$"""{"shop_data_id": 611, "theme_id": 2, "scheduled_start_time": 1, "scheduled_end_time": {{OfferEnd}}}"""),
            Design.Row(801, "shop_chain_items", "1", $$"""{"offer_end": {{OfferEnd}}}"""),
            Design.Row(802, "shop_chain_items", "2", $$"""{"offer_end": {{OfferEnd}}}""")]))), folder))
        {
            play.MakeLayers();
            play.Ask(done => PublishingIAP.Initialize(done));
            // The clock is set to one minute before the end, whatever time the Play started with.
            play.Time.Advance(TimeSpan.FromSeconds(OfferEnd - 60 - ServerTime.Now));
            MonoModal.Make<ModalOfferGroup>(static group => group.setRollCallData(12, [], 1), "modal_shop_bobo_template");
            play.Host.Run(2);
            var window = (ModalOfferGroup)MonoModal.OpenModals[^1];
            VuzavoviShopItemBOGX[] items = [.. window.Object.GetAllBelow<VuzavoviShopItemBOGX>()];
            play.Host.Tap(items[0].buyButton.Object);
            play.Host.Until(static () => MonoModal.OpenModals is [.., ModalInPlaceOf]);
            play.Host.Run(1);
            // Backing out of the payment must leave the offer as it was: its window is the only
            // one open, and the same item can be tapped again by Take.
            MonoModal.OpenModals[^1].processBackInput(); // and thinks again
            play.Host.Run(1);
            Assert.Equal([window], MonoModal.OpenModals);
            Take(play, items[0], pays: true);
            (gems, wilds) = (Amount("currencies", 27), Amount("power_ups", 5));
            // From one minute before the end this leads to about four minutes after it, with the
            // first item paid and the second still owed.
            play.Time.Advance(TimeSpan.FromMinutes(5));
            play.Host.Run(1);
            // When isClosed is true the gift isn't taken here, and the next Play has to hand it
            // out.
            if (!isClosed)
            {
                Take(play, items[1], pays: false);
                play.Host.Until(() => !Exists(window));
                Assert.Equal((gems + 40, wilds + 2), (Amount("currencies", 27), Amount("power_ups", 5)));
            }
        }
        // Reads the design that the first Play left in the folder, as the roll call and its offers
        // exist only there.
        using (Play play = new(options => options with { DesignFolder = Path.Combine(folder, "design") }, folder))
        {
            // Finishing what was left open runs twice, and the amounts must be the same in both
            // cases: 40 gems and 2 wilds in all, neither lost nor given again.
            for (int start = 0; start < 2; start++)
                play.Ask(static done => PublishingIAP.Unfinished().ContinueWith(_ => done(), TaskContinuationOptions.ExecuteSynchronously));
            Assert.Equal((gems + 40, wilds + 2), (Amount("currencies", 27), Amount("power_ups", 5)));
        }
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>
    /// In the seconds of ServerTime.Now. The design rows and the jump of the clock both use it, so
    /// changing it here moves them together.
    /// </summary>
    const int OfferEnd = 1900000000;

    [Fact]
    public void Three_sizes_are_sold_until_none_is_left()
    {
        (Play made, ModalOfferGroup window) = Open("modal_tiered_sale_template", 11, 601, "shop_items", [571, 572, 573], theme: 1);
        using Play play = made;
        Assert.All(window.Object.Find("panel/ornaments")!.Children, static ornament => Assert.NotNull(ornament.Get<Image>()!.Picture));
        VuzavoviShopItem[] items = [.. window.Object.GetAllBelow<VuzavoviShopItem>()];
        // The window lists the sizes in the reverse order of the design, so the smallest, 571,
        // comes last.
        Assert.Equal([573, 572, 571], items.Select(static item => item.shopItemExchange.typeId));
        int coins = Amount("currencies", 1);
        // The window has to stay open until the third size is sold, and closes by itself after
        // that. The three bring 600, 2400 and 8000 coins.
        foreach (VuzavoviShopItem item in items)
        {
            Assert.True(Exists(window));
            Take(play, item, pays: true);
        }
        play.Host.Until(() => !Exists(window));
        Assert.Equal(coins + 600 + 2400 + 8000, Amount("currencies", 1));
        Assert.False(ModalTieredSaleTemplate.IsAvailable(1));
    }

    [Fact]
    public void Who_buys_a_size_that_can_be_bought_again_is_done()
    {
        (Play made, ModalOfferGroup window) = Open("modal_tiered_sale_template", 11, 601, "shop_items", [571, 572, 573], mostTimes: 2);
        using Play play = made;
        VuzavoviShopItem smallest = window.Object.GetAllBelow<VuzavoviShopItem>()[^1];
        Take(play, smallest, pays: true);
        // Although each size could be had twice, one purchase is enough to close the window.
        play.Host.Until(() => !Exists(window));
        Assert.Equal(1, smallest.shopItemExchange.claims);
    }

    [Fact]
    public void Each_link_of_a_chain_opens_the_next()
    {
        (Play made, ModalOfferGroup window) = Open("modal_shop_chain_template", 14, 621, "shop_chain_items", Enumerable.Range(19, 7));
        using Play play = made;
        int coins = Amount("currencies", 1), gems = Amount("currencies", 27);
        // Looks again at each call, since the open link moves on after each Take. Single also
        // proves that exactly one link is open at a time.
        VuzavoviShopItem Next() => window.Object.GetAllBelow<VuzavoviShopItem>().Single(static item => item.Object.IsLive && item.state is VuzavoviShopItem.StateIdle);
        Take(play, Next(), pays: false);
        // A price in gems opens no payment window, so this link goes the way of a free one. The
        // first two links together bring 270 coins and cost 5 gems.
        Take(play, Next(), pays: false); // for gems
        Assert.Equal((coins + 50 + 220, gems - 5), (Amount("currencies", 1), Amount("currencies", 27)));
        Take(play, Next(), pays: false);
        Take(play, Next(), pays: true);
        // The chain holds 19 to 25; after four links were taken, 23 is next.
        Assert.Equal(23, Next().shopItemExchange.typeId);
    }

    [Fact]
    public void Only_an_offer_that_ends_has_a_clock()
    {
        (Play made, ModalOfferGroup window) = Open("modal_shop_chain_template", 14, 621, "shop_chain_items", Enumerable.Range(19, 7));
        using Play play = made;
        Assert.True(window.Object.Find("panel/timer")!.Active);
        // At its end the window closes by itself. The chain opened after it gets no roll call, and
        // its clock must be hidden.
        play.Time.Advance(TimeSpan.FromSeconds(2000000000 - ServerTime.Now));
        play.Host.Until(() => !Exists(window));
        Game.Me!.getRowSet("payouts_milestones").getOrCreate(1)["claims"] = 10L;
        MonoModal.Make<ModalShopChain>(null, "modal_shop_chain");
        play.Host.Run(2);
        Assert.False(MonoModal.OpenModals.Single().Object.Find("panel/timer")!.Active);
    }

    [Fact]
    public void A_bundle_has_what_the_player_puts_into_it()
    {
        using Play play = new();
        play.MakeLayers();
        play.Ask(done => PublishingIAP.Initialize(done));
        MonoModal.Make<ModalShopDIY>(null, "modal_shop_diy");
        play.Host.Run(2);
        SceneObject window = MonoModal.OpenModals[0].Object;
        // The player first picks the place to change and then what goes into it, so the order of
        // these two taps matters.
        play.Host.Tap(window.GetAllBelow<VuzavoviShopDIYSelected>().ElementAt(1).Object); // the gems
        play.Host.Run(0.5f);
        play.Host.Tap(window.GetAllBelow<VuzavoviShopDIYSelection>().Last().Object); // make way for instant bingos
        play.Host.Run(0.5f);
        (int coins, int gems, int bingos, int daubs) = (Amount("currencies", 1), Amount("currencies", 27), Amount("power_ups", 6), Amount("power_ups", 3));
        // The amounts were read after the choice and before paying. Gems must stay the same,
        // because the instant bingos took their place in the bundle.
        play.Host.Tap(window.Find("panel/goods/StateBuy/price/buy")!);
        play.Host.Until(static () => MonoModal.OpenModals is [.., ModalInPlaceOf]);
        play.Host.Run(1);
        play.Host.Tap(MonoModal.OpenModals[^1].Object.Find("panel/paper/first")!);
        play.Host.Until(static () => MonoModal.OpenModals is [.., ModalItemsReceived]);
        Assert.Equal((coins + 1200 + 500, gems, bingos + 4, daubs + 8), (Amount("currencies", 1), Amount("currencies", 27), Amount("power_ups", 6), Amount("power_ups", 3)));
        // Sends the claim past the window, straight to the server, with a choice of three goods.
        // One purchase pays for one bundle, so the server must refuse this second claim.
        play.Ask(done => _ = new Server.ShopDIYClaim(1, [11, 12, 13], after: reply =>
        {
            Assert.False(reply.wasSuccessful); // the purchase is used up
            done();
        }));
    }
}
